# Makes the table of tools/ten-hours --months. Lines are: NAME SEED WEEK diary SECONDS WHAT ..., and what the summary says at its end.
BEGIN {
	deeds = split("quests_done missions_claimed nodes_trained allies_merged challenges_won expeditions_claimed supplies_opened perk_crates_opened camp_level", deed, " ")
	split("quests missions training merging challenges expeditions supplies perk-crates camp", title, " ")
	for (i = 1; i <= deeds; ++i) isDeed[deed[i]]
	wallets = split("ingot coupon food material lab radio", wallet, " ")
}
function per(sum) { return sum / players }

!($2 in known) { known[$2]; ++players; split("", met); split("", before) }
$4 == "simulated_seconds" { seconds[$3] += $5; if ($3 > weeks) weeks = $3 }
$4 == "level_reached" { reached[$3, $2] = $5 }
$4 == "purse" { for (i = 5; i <= NF; ++i) { split($i, one, "="); purse[$3, $2, tolower(one[1])] = one[2] } }
$4 in isDeed {  # some counters begin anew at each start of the game, the others count from the player's first day on
	isSinceStart = $4 ~ /^(quests|challenges|supplies)/
	done[$3, $4] += isSinceStart ? $5 : $5 > before[$4] ? $5 - before[$4] : 0
	if ($5 > before[$4]) before[$4] = $5
}
$4 != "diary" { next }
$6 == "new" && !(($7, $8) in met) { met[$7, $8]; ++fresh[$3] }
$6 == "lost" { ++lost[$3] }
$6 == "nearly-lost" { ++nearly[$3] }
$6 == "spent" { spent[$3, $7] += $8 }

function also(text, more) { return text (text ? ", " : "") more }
function asleep(week,   i, text) {
	for (i = 1; i <= deeds; ++i) if (per(done[week, deed[i]]) < 1) text = also(text, title[i])
	return text
}
# Lists the currencies that nobody needs: players own more of them than they spend in four weeks
function idle(week,   i, seed, sum, text) {
	for (i = 1; i <= wallets; ++i) {
		sum = 0
		for (seed in known) sum += purse[week, seed, wallet[i]]
		if (per(sum) > 100 && sum > 4 * spent[week, wallet[i]]) text = also(text, wallet[i])
	}
	return text
}
END {
	printf "Means of %d players; the lowest level is that of the worst one.\n\n", players
	print "| week | level | lowest | lost | nearly | minutes for a danger | new | nobody does | nobody needs |\n|--:|--:|--:|--:|--:|--:|--:|---|---|"
	for (week = 1; week <= weeks; ++week) {
		if (!seconds[week]) continue
		sum = 0; lowest = 1e9; dangers = lost[week] + nearly[week]
		for (seed in known) { sum += reached[week, seed]; if (reached[week, seed] < lowest) lowest = reached[week, seed] }
		printf "| %d | %.0f | %d | %.1f | %.1f | %s | %.0f | %s | %s |\n", week, per(sum), lowest, per(lost[week]), per(nearly[week]),
			dangers ? sprintf("%.0f", seconds[week] / 60 / dangers) : "", per(fresh[week]), asleep(week), idle(week)
	}
}
