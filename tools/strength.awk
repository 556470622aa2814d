# Does the work of tools/strength: reads both files of factors, then the diaries, and writes new files of factors beside the old ones.
# All curves are kept as logarithms. Lines of a diary: NAME SEED HALF-HOUR diary SECONDS won|nearly-lost|lost LEVEL LEAST DAMAGE HEALTH WEAPON ALLIES SECONDS.
BEGIN {
	# wanted: LEVEL:KILLS:BLOWS ..., see tools/strength
	few = 10  # a stretch with fewer fights is left alone
	wishes = split(wanted, wish, " ")
	for (i = 1; i <= wishes; ++i) { split(wish[i], part, ":"); from[i] = part[1]; kills[i] = part[2]; blows[i] = part[3] }
}
function value(line, name,   rest) { rest = substr(line, index(line, "\"" name "\": ") + length(name) + 4); return rest + 0 }
# "UndeadHealth": {"BaseValue": 3.7, "CoefficientValue": 1.3, ... "SpikingLevels": [{"Level": 9, "Coefficient": 1.4}, ...
function readCurve(curve, line,   list, n, i) {
	base[curve] = log(value(line, "BaseValue")); at[curve, 0] = 0; factor[curve, 0] = log(value(line, "CoefficientValue"))
	n = split(substr(line, index(line, "SpikingLevels")), list, "\"Level\": ")
	for (i = 2; i <= n; ++i) { at[curve, i - 1] = list[i] + 0; factor[curve, i - 1] = log(value(list[i], "Coefficient")) }
	knots[curve] = n - 1
}
function strength(curve, level,   i, sum, next_) {
	sum = base[curve]; --level
	for (i = 0; i <= knots[curve] && at[curve, i] < level; ++i) {
		next_ = i < knots[curve] && at[curve, i + 1] < level ? at[curve, i + 1] : level
		sum += factor[curve, i] * (next_ - at[curve, i])
	}
	return sum
}
FNR == 1 { ++files }
files <= 2 {
	if (match($0, /"(UndeadDamage|UndeadHealth|RushBossDamage|RushBossHealth)": *\{ *"BaseValue": /)) { split(substr($0, RSTART), part, "\""); readCurve(part[2], $0) }
	text[files, ++lines[files]] = $0; name[files] = FILENAME
	next
}
$4 == "diary" && $6 ~ /^(won|nearly-lost|lost)$/ {
	for (i = 0; i < knots["UndeadHealth"] && at["UndeadHealth", i + 1] < $7; ++i) ;
	seconds[i] += $13; dangers[i] += $6 != "won"
	if (met[$1, $2, $7]++) next  # only the first try counts: later the player is stronger
	if (!here[i, $1, $2]++) ++players[i]
	++fights[i]; middle[i] += $7; share[i] += $12; least[i] += $8
	felled[i] += log($9) - strength("UndeadHealth", $7); borne[i] += log($10) - strength("UndeadDamage", $7)
}

function limit(x, most) { return x > most ? most : x < -most ? -most : x }
# Works out by how much the dead have to become stronger on a stretch of the road
function judge(i,   w, hope, k, b, d) {
	middle[i] /= fights[i]
	for (w = wishes; w > 1 && from[w] > middle[i]; --w) ;
	k = felled[i] / fights[i] - log(kills[w]); b = borne[i] / fights[i] - log(blows[w])
	hope = seconds[i] / 60 / minutes
	more["UndeadHealth", i] = limit(k, 1) * players[i] / (players[i] + 3)  # a few players can't speak for all: take only a part of it
	d = limit(log((hope + 2) / (dangers[i] + 2)) / 10, 0.12)  # five percent more damage means twice as many dangers
	more["UndeadDamage", i] = b * d > 0 && (b > 0.5 || b < -0.5) ? b : d
	printf "| %d | %d | %.1f | %.0f | %.0f | %.1f | %.0f%% | %.0f%% | %+.0f%% | %+.0f%% |\n", middle[i], fights[i], exp(felled[i] / fights[i]), exp(borne[i] / fights[i]), dangers[i], hope,
		least[i] / fights[i], share[i] / fights[i], (exp(more["UndeadHealth", i]) - 1) * 100, (exp(more["UndeadDamage", i]) - 1) * 100
}
# The change on a level: between the middles of two stretches it goes over from one to the other. Level 1 stays as it is, since each kind has a value of its own there
function change(curve, level,   i, last, before) {
	last = 1; before = 0
	for (i = 0; i <= knots["UndeadHealth"]; ++i) {
		if (fights[i] < few) continue
		if (middle[i] >= level) return before + (more[curve, i] - before) * (level - last) / (middle[i] - last)
		last = middle[i]; before = more[curve, i]
	}
	return before
}
# The level of the road whose boss is as strong as that of a challenge of this difficulty
function roadLevel(difficulty,   low, high, half) {
	low = 1; high = 4000
	while (high - low > 1) {
		half = int((low + high) / 2)
		if (strength("UndeadHealth", half) - base["UndeadHealth"] + log(350) < strength("RushBossHealth", difficulty)) low = half; else high = half
	}
	return high
}
function changed(curve, point) {
	if (point == 0) return 0
	return curve ~ /^Undead/ ? change(curve, point + 1) : change(curve ~ /Health/ ? "UndeadHealth" : "UndeadDamage", roadLevel(point + 1))
}
function writeCurve(curve, line,   i, start, rest, end, slope, out) {
	out = substr(line, 1, index(line, "\"CoefficientValue\"") - 1)
	for (i = 0; i <= knots[curve]; ++i) {
		slope = factor[curve, i]
		if (i < knots[curve]) slope += (changed(curve, at[curve, i + 1]) - changed(curve, at[curve, i])) / (at[curve, i + 1] - at[curve, i])
		out = out (i == 0 ? sprintf("\"CoefficientValue\": %.5g, \"SpikingLevelActive\": true, \"SpikingLevels\": [", exp(slope)) : sprintf("%s{\"Level\": %d, \"Coefficient\": %.5g}", i > 1 ? ", " : "", at[curve, i], exp(slope)))
	}
	return out substr(line, index(line, "]"))
}
END {
	print "| level | levels | felled a second | blows | dangers | wanted | health left | allies do | health of the dead | their damage |\n|--:|--:|--:|--:|--:|--:|--:|--:|--:|--:|"
	for (i = 0; i <= knots["UndeadHealth"]; ++i) if (fights[i] >= few) judge(i)
	for (file = 1; file <= 2; ++file)
		for (i = 1; i <= lines[file]; ++i) {
			line = text[file, i]
			if (match(line, /"(UndeadDamage|UndeadHealth|RushBossDamage|RushBossHealth)": *\{ *"BaseValue": /)) { split(substr(line, RSTART), part, "\""); line = writeCurve(part[2], line) }
			print line > (name[file] ".new")
		}
}
