# Makes the table of tools/ten-hours --compare. Lines are: NAME SEED HALF-HOUR WHAT ...
$4 == "level_reached" { reached[$1, $2, $3] = $5; if ($3 > halves) halves = $3 }
$4 == "diary" && $6 == "lost" { ++lost[$1] }
$4 == "diary" && $6 == "nearly-lost" { ++nearly[$1] }
!($1 in known) { known[$1]; order[++count] = $1 }

# A player who got stuck before the end isn't counted: he has no level.
function row(name,   shown) {
	shown = name; gsub("-", " ", shown)
	printf "| %s | %.1f | %s | %d | %.1f | %.1f |\n", shown, level[name] / seeds[name],
		name == "all-of-it" ? "" : sprintf("%+.1f", level[name] / seeds[name] - level["all-of-it"] / seeds["all-of-it"]),
		lowest[name], lost[name] / seeds[name], nearly[name] / seeds[name]
}
END {
	for (key in reached) {
		split(key, part, SUBSEP); name = part[1]
		if (part[3] != halves) continue
		level[name] += reached[key]; ++seeds[name]
		if (!(name in lowest) || reached[key] < lowest[name]) lowest[name] = reached[key]
	}
	printf "After %g hours, means of %d players:\n\n| with | level | difference | lowest | lost | nearly |\n|---|--:|--:|--:|--:|--:|\n", halves / 2, seeds["all-of-it"]
	row("all-of-it")
	for (i = 1; i <= count; ++i) if (order[i] != "all-of-it" && seeds[order[i]]) row(order[i])
}
