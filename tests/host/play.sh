#!/usr/bin/env bash
# What ./play promises without a display: fights that go on, the same ones for the same seed, a picture, and an update.
set -euo pipefail
game=$1
folder=$(mktemp -d)
trap 'kill -KILL $(jobs -p) 2> /dev/null || true; rm -rf "$folder"' EXIT
"$game" --headless --for 300 --seed 7 --picture "$folder/end.png" > "$folder/one" 2> "$folder/trace" || { tail -n 60 "$folder/trace"; exit 1; }
"$game" --headless --for 300 --seed 7 > "$folder/other" 2> /dev/null
cmp "$folder/one" "$folder/other"
tail -n 1 "$folder/one" | grep -E 'level [0-9]+, .*battles [1-9]'
[ "$(head -c 4 "$folder/end.png" | tail -c 3)" = PNG ]
if grep 'layouts: ' "$folder/trace"; then exit 1; fi
"$game" --headless --for 30 --seed 7 --update 2>&1 | tee "$folder/update" | tail -n 1 | grep -E 'battles [1-9]'
[ "$(grep -c 'gotoScene sceneName:loginScene' "$folder/update")" = 2 ]   # it has begun anew, with the new files
for wrong in --nonsense '--for 1h' '--for -1' '--seed abc' '--seed 0'; do
    if "$game" --headless $wrong 2> /dev/null; then echo "$wrong"; exit 1; fi
done

# What a killed game has left goes with the next one, but not what a living one has, or what only begins with the same name.
export TMPDIR=$folder/passing
mkdir -p "$TMPDIR/idle_game_updated_1"
"$game" --headless --for 10000000 > /dev/null 2>&1 & killed=$!
"$game" --headless --for 10000000 > /dev/null 2>&1 & living=$!
until [ -e "$TMPDIR/idle_game_$killed/userdata.ini" ] && [ -e "$TMPDIR/idle_game_$living/userdata.ini" ]; do kill -0 $killed $living; sleep 0.1; done
kill -KILL $killed
wait $killed || true
"$game" --headless --for 1 > /dev/null 2>&1
left=$(ls "$TMPDIR")
kill -KILL $living
wait $living || true
[ "$left" = "$(printf '%s\n' idle_game_$living idle_game_updated_1 | sort)" ]
unset TMPDIR

# Where nobody can see a window, it says so and plays all the same.
SDL_VIDEODRIVER=dummy "$game" --for 300 --seed 7 > "$folder/other" 2> "$folder/trace"
cmp "$folder/one" "$folder/other"
head -n 1 "$folder/trace" | grep -e --help
