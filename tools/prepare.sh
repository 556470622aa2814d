# Functions that install what is missing and build. ./play, ./check and most tools source this file. If one fails, it says why in one sentence.
set -e
cd "${BASH_SOURCE[0]%/*}/.."

# Debian 12's own clang is too old. Newer releases have no clang-16, and need none.
clang=clang
! grep -qs ^12 /etc/debian_version || clang=clang-16
cxx=${clang/clang/clang++}

packages="$clang mold ninja-build cmake pkg-config libsdl2-dev libsdl2-image-dev libwayland-dev libdecor-0-plugin-1-cairo libepoxy-dev
libgl1-mesa-dri libglm-dev libfreetype-dev libharfbuzz-dev libopenal-dev libsndfile1-dev libfluidsynth-dev timgm6mb-soundfont
rapidjson-dev libsqlite3-dev libcurl4-openssl-dev libssl-dev libfmt-dev libstb-dev fonts-wqy-microhei fonts-vlgothic"

# give_up WHY [LOG PATTERN LINES]: says why in one sentence, and quotes the log: up to 3 lines that match, with so many after each, or its end
give_up() {
	echo "Ashwalk can't start: $1" >&2
	[ "$(df --output=avail . | tail -n 1)" -gt 10000 ] || echo "The disk is full." >&2  # then the log is empty, too
	{ : </dev/tty; } 2>/dev/null || notify-send "Ashwalk can't start" "$1" 2>/dev/null || true  # a double click shows no terminal
	if [ -s "$2" ]; then
		grep -E -m 3 -A "${4:-0}" --no-group-separator "$3" "$2" >&2 || tail -n 5 "$2" >&2
		echo "(All of it is in $2. Once that is mended, start again.)" >&2
	fi
	exit 1
}

# explain: shows the comment at the head of the script that was started, and ends it. For --help and wrong calls
explain() {
	(cd "$OLDPWD" && sed -n '2,/^[^#]/s/^# \?//p' "$0")
	exit 2
}

# install PACKAGES: installs those that are missing
install() {
	local installed=$(dpkg-query -W -f='${Package} ${Status}\n' $1 2>/dev/null) missing=()
	for package in $1; do
		grep -q "^$package .* ok installed" <<<"$installed" || missing+=("$package")
	done
	[ ${#missing[@]} = 0 ] && return
	command -v apt-get >/dev/null || give_up "it needs Debian 12 or newer, or a system made from it. This one has no apt-get."
	! grep -qsE '^([0-9]|1[01])(\.|$)|^(buster|bullseye|bookworm)/' /etc/debian_version ||  # Ubuntu 22.04 says "bookworm/sid", 24.04 "trixie/sid"
		give_up "its compiler needs Debian 12 or newer, or a system made from it, such as Ubuntu 24.04. This one is older."
	local asRoot=
	if [ "$(id -u)" != 0 ]; then
		asRoot=sudo
		command -v sudo >/dev/null && sudo true || give_up "some packages are missing. Let root install them: apt-get install --no-install-recommends ${missing[*]}"
	fi
	echo "Installing ${missing[*]} ..." >&2
	rm -f build/install.log
	# sudo forgets the proxy that the player's desktop has set
	as_root() { (cd build && $asRoot env DEBIAN_FRONTEND=noninteractive http_proxy="$http_proxy" https_proxy="$https_proxy" "$@" >>install.log 2>&1); }
	# Whoever has changed a package's settings keeps them: nobody would see dpkg's question
	apt_get() { as_root apt-get -qq -o DPkg::Options::=--force-confold "$@"; }
	as_root dpkg --force-confold --configure -a || true  # finishes what an interrupted start has begun: apt-get refuses to
	# If the server never answers, apt waits anew for each package. So where the lists don't come, one package shows whether the others would.
	local impatient="-o Acquire::Retries=1 -o Acquire::http::Timeout=10 -o Acquire::https::Timeout=10"
	apt_get $impatient --error-on=any update || apt_get $impatient download "${missing[0]}" &&
		apt_get install -y --no-install-recommends -o DPkg::Lock::Timeout=120 "${missing[@]}" ||
		give_up "apt-get could not install them." build/install.log "^E:"
}

install_fonts_and_icons() {
	[ node_modules/.package-lock.json -nt package.json ] 2>/dev/null && return
	echo "Fetching fonts and icons ..." >&2
	npm install >build/npm.log 2>&1 ||
		give_up "npm could not fetch the fonts and icons. Is this computer online?" build/npm.log "^npm (ERR!|error) [^ ]+ [^ ]+ "
	touch node_modules/.package-lock.json
}

# show_progress: shows ninja's output as one line that counts up, or, if it doesn't go to a terminal, as a line for each quarter
show_progress() {
	local said=0
	while read -r line; do
		[[ $line =~ ^\[([0-9]+)/([0-9]+)\] ]] || continue
		local done=${BASH_REMATCH[1]} all=${BASH_REMATCH[2]}
		if [ -t 2 ]; then
			printf '\rBuilding: %d of %d ' "$done" "$all" >&2
			[ "$done" != "$all" ] || echo >&2
		elif ((all > 8 && done * 4 / all > said)); then
			said=$((done * 4 / all))
			echo "Building: $done of $all" >&2
		fi
	done
}

# noted FOLDER VARIABLE: what CMake noted there when it last prepared a build
noted() { sed -n "s/^$2:[^=]*=//p" "$1/CMakeCache.txt" 2>/dev/null; }

# is_built FOLDER TARGET...: true if nothing has changed since the last build. Asking apt and ninja would take a second at each start of the game.
is_built() {
	[ -x "$1/$2" ] && [ -e "$1/built ${*:2}" ] && [ -d node_modules ] && [ "$(noted "$1" CMAKE_CACHEFILE_DIR)" -ef "$1" ] &&
		[ -z "$(find CMakeLists.txt package.json app bench engine game tests tools content/look/sounds /var/lib/dpkg/status -newer "$1/built ${*:2}" -print -quit 2>&1)" ]
}

# build TARGET...: builds in build/release, or in build/$buildIn, with the options $buildWith for CMake
build() {
	local folder=build/${buildIn:-release}
	is_built "$folder" "$@" && return
	[[ $PWD != *[][\"\\\#\;\<\>\|\*\?]* ]] || give_up "cmake can't build in a folder with one of []#;*?|<>\"\\ in its path. Rename it: $PWD"
	local why
	why=$(mkdir -p "$folder" 2>&1 && touch "$folder/lock" 2>&1) ||
		give_up "it can't write to $folder: ${why##*: }. If that is since a 'sudo ./play', take it back: sudo chown -R \$USER \"$PWD\""
	(
		flock -n 9 || {
			echo "Waiting for another build of $folder ..." >&2
			flock 9
		}
		is_built "$folder" "$@" || build_now "$folder" "$@"
	) 9>"$folder/lock"
}

build_now() {
	local folder=$1
	shift
	command -v npm >/dev/null || packages+=" npm"  # one that came from elsewhere would clash with Debian's
	install "$packages"
	# CMake's files name the place, the compiler and the libraries of their first build: after a move or an upgrade of Debian, remove them.
	[[ "$(noted "$folder" CMAKE_CACHEFILE_DIR)" -ef "$folder" && "$(noted "$folder" CMAKE_CXX_COMPILER)" -ef "$(command -v "$cxx")" ]] ||
		rm -rf "$folder"/{CMakeCache.txt,CMakeFiles,build.ninja}
	install_fonts_and_icons
	touch "$folder/begun"  # files that change from now on are built the next time
	# Files from the future, as after a download while the clock is wrong, would count as changed for ever: ninja gives up then.
	find . -path ./build -prune -o -newer "$folder/begun" -exec touch -r "$folder/begun" {} + || true
	ninja -C "$folder" -t query "$@" >/dev/null 2>&1 ||  # the build knows these targets; else prepare it: gtest may have been installed since
		cmake -S . -B "$folder" -G Ninja -DCMAKE_CXX_COMPILER=$cxx -DCMAKE_C_COMPILER=$clang $buildWith >build/cmake.log 2>&1 ||
		give_up "cmake could not prepare the build." build/cmake.log "^CMake Error" 5
	(set -o pipefail; ninja -C "$folder" "$@" 2>&1 | tee build/build.log | show_progress) || {
		echo >&2
		give_up "it did not build." build/build.log "error:|^CMake Error" 6
	}
	mv "$folder/begun" "$folder/built $*"
}
