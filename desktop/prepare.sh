# For ./play, ./serve, ./test, ./bot and .ci: installs what the system lacks, and builds.

export DOTNET_CLI_UI_LANGUAGE=en # scripts read what it says

# Installs Debian packages that are missing, given as "package=file": a file or library that shows that it is there.
need() {
    local missing=() pair libraries
    libraries=$(PATH=$PATH:/sbin:/usr/sbin ldconfig -p)
    for pair in "$@"; do
        [ -e "${pair#*=}" ] || [[ $libraries == *"${pair#*=}"* ]] || missing+=("${pair%%=*}")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    if ! command -v apt-get > /dev/null; then
        echo "Please install what Debian calls: ${missing[*]}" >&2
        return 0
    fi
    echo "Installing ${missing[*]}"
    local admin=()
    [ "$(id -u)" = 0 ] || admin=(sudo)
    "${admin[@]}" apt-get update -qq > /dev/null 2>&1 || true
    # Newer systems have another name for some: take what there is.
    local package names=()
    for package in "${missing[@]}"; do
        if [ "$package" = libicu ]; then package=$(apt-cache search --names-only '^libicu[0-9]+$' | awk '{print $1}' | tail -1)
        elif apt-cache show "${package}t64" > /dev/null 2>&1; then package=${package}t64; fi
        names+=("$package")
    done
    "${admin[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${names[@]}" > /dev/null 2>&1 ||
        echo "Could not install them all. If something fails, install them by hand: ${names[*]}" >&2
}

need_system() {
    [ "$(uname)" = Linux ] || return 0
    need ca-certificates=/etc/ssl/certs/ca-certificates.crt libicu=libicuuc.so \
        libgl1=libGL.so.1 libglx-mesa0=libGLX_mesa.so.0 \
        libx11-6=libX11.so.6 libxrandr2=libXrandr.so.2 libxinerama1=libXinerama.so.1 libxcursor1=libXcursor.so.1 libxi6=libXi.so.6 \
        libasound2=libasound.so.2 libfontconfig1=libfontconfig.so.1 \
        fonts-dejavu-core=/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf \
        fonts-droid-fallback=/usr/share/fonts-droid-fallback/truetype/DroidSansFallback.ttf \
        fonts-motoya-l-maruberi=/usr/share/fonts/truetype/motoya-l-maruberi/MTLmr3m.ttf \
        fonts-nanum=/usr/share/fonts/truetype/nanum/NanumSquareRoundB.ttf "$@"
}

# Builds a project if something outside the second argument's folder has changed since the last time. Shows only errors of the compiler's output.
build() {
    local project=$1 stamp="$1/obj/built" log it
    command -v dotnet > /dev/null || { echo "Please install the .NET 10 SDK first." >&2; exit 1; }
    # A server's log or a picture that lies beside the folders is no source.
    local sources=(find */ *.props \( -name bin -o -name obj -o -name out -o -path "${2:-}" \) -prune -o)
    # An unpacked update has the dates of its release, by which neither we nor the compiler would notice it. Its files may be another user's.
    "${sources[@]}" -type f -cnewer "$stamp" ! -newer "$stamp" -exec touch {} + 2> /dev/null || true
    if [ -e "$stamp" ] && [ -z "$("${sources[@]}" -newer "$stamp" -print -quit)" ]; then return 0; fi
    if [ ! -w "$project" ]; then echo "It must be built, but you cannot write to $PWD: let its owner run ./${0##*/} there first." >&2; exit 1; fi
    if [ -d game/bin ]; then echo "Building..."
    else echo "Building for the first time, with all music and sounds. That takes about half a minute; later starts are quick."; fi
    for it in */*.csproj */*/*.csproj; do mkdir -p "${it%/*}"/{bin,obj}; done # made later, they would look like a change
    touch "$stamp.begun"
    log=$(mktemp)
    if ! dotnet build "$project" -c Release -v q --nologo > "$log" 2>&1; then
        { grep -E 'error' "$log" || cat "$log"; } | sed -E 's#https?://[^ ]*#(address)#g' | sort -u | head -30 >&2
        rm "$log"
        exit 1
    fi
    rm "$log"
    touch -r "$stamp.begun" "$stamp"
    "${sources[@]}" -type f -newer "$stamp" -exec touch {} + || true # saved too late for this build: the next one must notice
}
