# Makes the table of tools/ten-hours --compare. Lines are: NAME SEED HALF-HOUR WHAT ...
$4 == "level_reached" && $3 == 4 { level[$1] += $5; ++seeds[$1]; if (!($1 in lowest) || $5 < lowest[$1]) lowest[$1] = $5 }
$4 == "diary" && $6 == "lost" { ++lost[$1] }
$4 == "diary" && $6 == "nearly-lost" { ++nearly[$1] }
!($1 in known) { known[$1]; order[++count] = $1 }

function row(name,   shown) {
	shown = name; gsub("-", " ", shown)
	printf "| %s | %.1f | %s | %d | %.1f | %.1f |\n", shown, level[name] / seeds[name],
		name == "all-of-it" ? "" : sprintf("%+.1f", level[name] / seeds[name] - level["all-of-it"] / seeds["all-of-it"]),
		lowest[name], lost[name] / seeds[name], nearly[name] / seeds[name]
}
END {
	printf "After two hours, means of %d players:\n\n| with | level | difference | lowest | lost | nearly |\n|---|--:|--:|--:|--:|--:|\n", seeds["all-of-it"]
	row("all-of-it")
	for (i = 1; i <= count; ++i) if (order[i] != "all-of-it") row(order[i])
}
