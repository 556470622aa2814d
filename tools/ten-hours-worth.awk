# Makes the table of tools/ten-hours --worth. Lines are: AGE WITHOUT SECONDS won|nearly-lost|lost LEVEL LEAST DAMAGE HEALTH WEAPON ALLIES SECONDS.
$1 !~ /^[0-9]+$/ || $4 !~ /^(won|nearly-lost|lost)$/ { next }
{ ++fights[$1, $2]; lost[$1, $2] += $4 == "lost"; least[$1, $2] += $6; share[$1, $2] += $10; fought[$1, $2] += $11; if ($1 > last) last = $1 }
$2 == "nothing" { level[$1] += $5 }
function tell(age, without,   n) {
	n = fights[age, without]
	return n ? sprintf("%.0f s, %.0f%%, %d of %d lost", fought[age, without] / n, least[age, without] / n, lost[age, without], n) : ""
}
END {
	print "\nWhat counts by then: seconds for a level, what is left of his health at worst, and levels lost, while nobody taps.\n"
	print "| after | level | allies do | all of it | without allies | without perks |\n|--:|--:|--:|---|---|---|"
	for (age = 1; age <= last; ++age)
		if (fights[age, "nothing"]) printf "| %d | %.0f | %.0f%% | %s | %s | %s |\n", age, level[age] / fights[age, "nothing"], share[age, "nothing"] / fights[age, "nothing"],
			tell(age, "nothing"), tell(age, "allies"), tell(age, "perks")
}
