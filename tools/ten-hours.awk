# Makes the table of tools/ten-hours. Lines are: NAME SEED HALF-HOUR diary SECONDS WHAT ..., and what the summary says at its end.
function longer(list, key, value) { if (value > list[key]) list[key] = value }
function mean(sum) { return sprintf("%.1f", sum / seeds) }

!($2 in known) { known[$2]; ++seeds; heroes = latest = 0; split("", met); split("", foughtFor); split("", beaten) }
{ half = $3; now = (half - 1) * 1800 + $5 }
$4 == "level_reached" {
	++runs; level[half] += $5
	if (!(half in lowest) || $5 < lowest[half]) lowest[half] = $5
	longer(quiet, half, half * 1800 - latest)
	for (at in beaten) longer(heldUp, half, foughtFor[at])
}
$4 == "offline_income" && $5 > 0 { ++paid }
$4 ~ /^unseen_/ { for (i = 8; i <= NF; ++i) if ($4 != "unseen_templates" || $i ~ /.Boss$/) ++unseen[$4, $i] }
$4 != "diary" { next }
$6 == "new" && !(($7, $8) in met) {
	met[$7, $8]; ++fresh[half, $7]
	longer(quiet, half, now - latest); latest = now
	if ($7 == "hero" && ++heroes == 2) { ++seconds; secondAt += now; longer(second, 0, now) }
}
# How long the player fought for one level that he lost at first, without the time for anything else in between
$6 ~ /^(won|nearly-lost|lost)$/ { foughtFor[$7] += $13 }
$6 == "lost" { ++lost[half]; beaten[$7] }
$6 == "nearly-lost" { ++nearly[half] }
$6 ~ /^(won|nearly-lost)$/ && $7 in beaten { longer(heldUp, half, foughtFor[$7]); delete beaten[$7] }
$6 == "waits" { waiting[half] += NF - 6 }
$6 == "giant" { ++giants; stood += $8 }
$6 == "fell" && (!falls++ || $7 < fastest) { fastest = $7 }

function news(half,   k, count, text) {
	for (k = 1; k <= kinds; ++k) {
		count = int(fresh[half, kind[k]] / seeds + 0.5)
		if (count) text = text (text ? ", " : "") count " " (count == 1 ? kind[k] : plural[k])
	}
	return text
}
function never(title, what,   key, part, text) {
	for (key in unseen) {
		split(key, part, SUBSEP)
		if (part[1] == what && unseen[key] == runs) text = text " " part[2]
	}
	printf "%s: %s\n", title, text ? "all but" text : "all"
}
END {
	kinds = split("place enemy boss system hero weapon ally danger", kind, " ")
	split("places enemies bosses systems heroes weapons allies dangers", plural, " ")
	printf "Means of %d players; the lowest level and the longest times, in minutes, are those of the worst one.\n\n", seeds
	print "| half hour | level | lowest | lost | nearly | nothing new for | held up for | sections that call | new |\n|--:|--:|--:|--:|--:|--:|--:|--:|---|"
	for (half = 1; half in level; ++half)
		printf "| %d | %s | %d | %s | %s | %.0f | %.0f | %s | %s |\n", half, mean(level[half]), lowest[half], mean(lost[half]), mean(nearly[half]),
			quiet[half] / 60, heldUp[half] / 60, mean(waiting[half]), news(half)
	printf "\nA second hero: %d of %d players", seconds, seeds
	if (seconds) printf ", after %.0f minutes, the last after %.0f", secondAt / seconds / 60, second[0] / 60
	printf ".\nGiants stood for %.1f seconds.", giants ? stood / giants : 0
	if (falls) printf " No hero fell less than %.1f seconds after he had half of his health.", fastest
	printf "\nPlayers were paid for their absence %d of %d times.\n\nMet by anybody in ten hours:\n\n", paid, runs - seeds
	never("- places", "unseen_places"); never("- bosses", "unseen_templates"); never("- weapons", "unseen_weapons")
}
