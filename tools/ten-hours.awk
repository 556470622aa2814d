# Makes the table of tools/ten-hours. Lines are: SEED HALF-HOUR diary SECONDS WHAT ..., and what the summary says at its end.
function longer(list, key, value) { if (value > list[key]) list[key] = value }
function mean(sum) { return sprintf("%.1f", sum / seeds) }

!($1 in known) { known[$1]; ++seeds; latest = 0; split("", met); split("", lostAt) }
{ half = $2; now = (half - 1) * 1800 + $4 }
$3 == "level_reached" {
	level[half] += $4
	if (!(half in lowest) || $4 < lowest[half]) lowest[half] = $4
	longer(quiet, half, half * 1800 - latest)
	for (at in lostAt) longer(wayOn, half, half * 1800 - lostAt[at])
}
$3 == "offline_income" && $4 > 0 { ++paid[half] }
$3 != "diary" { next }
$5 == "new" && !(($6, $7) in met) {
	met[$6, $7]; ++fresh[half, $6]; ++total[$6]
	longer(quiet, half, now - latest); latest = now
}
$5 == "lost" { ++lost[half]; if (!($6 in lostAt)) lostAt[$6] = now }
$5 == "nearly-lost" { ++nearly[half] }
$5 ~ /^(won|nearly-lost)$/ && $6 in lostAt { longer(wayOn, half, now - lostAt[$6]); delete lostAt[$6] }
$5 == "spent" { spent[$6] += $7; spentOn[$6 " " $8] += $7 }
$5 == "waits" { waiting[half] += NF - 5 }

END {
	kinds = split("place enemy boss system hero weapon ally", kind, " ")
	printf "Means of %d seeds; the lowest level and the longest times are those of the worst one, in minutes.\n\n", seeds
	printf "| half hour | level | lowest | lost | nearly | nothing new for | way on after | waiting | paid for the absence |"
	for (k = 1; k <= kinds; ++k) printf " %s |", kind[k]
	printf "\n|"; for (k = 1; k <= kinds + 9; ++k) printf "--:|"
	for (half = 1; half <= 20; ++half) {
		printf "\n| %d | %s | %d | %s | %s | %.0f | %.0f | %s | %d of %d |", half, mean(level[half]), lowest[half], mean(lost[half]),
			mean(nearly[half]), quiet[half] / 60, wayOn[half] / 60, mean(waiting[half]), paid[half], seeds
		for (k = 1; k <= kinds; ++k) printf " %s |", fresh[half, kind[k]] ? mean(fresh[half, kind[k]]) : ""
	}
	printf "\n\nMet in ten hours:"
	for (k = 1; k <= kinds; ++k) printf " %s %s%s", kind[k], mean(total[kind[k]]), k < kinds ? "," : ".\n"
	print "\n| spent on | share of that currency |\n|---|--:|"
	for (on in spentOn) {
		split(on, part, " ")
		if (spentOn[on] >= 0.02 * spent[part[1]]) printf "| %s | %.0f %% |\n", on, 100 * spentOn[on] / spent[part[1]] | "sort"
	}
}
