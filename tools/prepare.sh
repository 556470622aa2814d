# Sourced by ./play and ./check: installs what is missing and builds. Says in one sentence what it could not do.
set -e
cd "$(dirname "${BASH_SOURCE[0]}")/.."

packages="clang-16 mold ninja-build cmake pkg-config libsdl2-dev libsdl2-image-dev libepoxy-dev libgl1-mesa-dri libglm-dev
libfreetype-dev libharfbuzz-dev libopenal-dev libfluidsynth-dev timgm6mb-soundfont rapidjson-dev libsqlite3-dev
libcurl4-openssl-dev libssl-dev libfmt-dev libstb-dev fonts-wqy-microhei"

give_up() {
	echo "Ashwalk can't start: $1" >&2
	exit 1
}

# install PACKAGES: only those that are missing
install() {
	local missing=()
	for package in $1; do
		dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q "ok installed" || missing+=("$package")
	done
	[ ${#missing[@]} = 0 ] && return
	local asRoot=
	[ "$(id -u)" = 0 ] || asRoot=sudo
	[ -z "$asRoot" ] || command -v sudo >/dev/null || give_up "these packages are missing, and only root can install them: ${missing[*]}"
	command -v apt-get >/dev/null || give_up "these Debian packages are missing, and there is no apt-get: ${missing[*]}"
	echo "Installing ${missing[*]} ..." >&2
	$asRoot apt-get update -qq >/dev/null || true
	DEBIAN_FRONTEND=noninteractive $asRoot apt-get install -y -qq --no-install-recommends "${missing[@]}" >/tmp/ashwalk-install.log 2>&1 ||
		give_up "apt-get could not install ${missing[*]} (see /tmp/ashwalk-install.log)"
}

install_fonts_and_icons() {
	[ node_modules/.package-lock.json -nt package.json ] 2>/dev/null && return
	command -v npm >/dev/null || install npm
	echo "Fetching fonts and icons ..." >&2
	npm install --no-audit --no-fund --ignore-scripts >/tmp/ashwalk-npm.log 2>&1 ||
		give_up "npm could not fetch the fonts and icons (see /tmp/ashwalk-npm.log)"
	touch node_modules/.package-lock.json
}

# build TARGET...
build() {
	ninja -C build/release -t query "$@" >/dev/null 2>&1 ||  # prepared, and with what was installed since
		cmake -S . -B build/release -G Ninja -DCMAKE_CXX_COMPILER=clang++-16 -DCMAKE_C_COMPILER=clang-16 >/tmp/ashwalk-cmake.log 2>&1 ||
		give_up "cmake could not prepare the build (see /tmp/ashwalk-cmake.log)"
	ninja -C build/release "$@" >/tmp/ashwalk-build.log 2>&1 || {
		grep -m 5 -A 6 "error:" /tmp/ashwalk-build.log >&2 || tail -n 20 /tmp/ashwalk-build.log >&2
		give_up "it did not build (all of it in /tmp/ashwalk-build.log)"
	}
}

install "$packages"
install_fonts_and_icons
