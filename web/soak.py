"""Closes the page and kills the browser in the middle of play, again and again, and compares what the player has at each start with what
was earned and paid. `./soak web 100` calls it.

    /usr/bin/python3 web/soak.py [ENDS] [SEED]
"""
import random
import sys
import tempfile
import time
from os import kill
from pathlib import Path
from signal import SIGKILL

from browser import Browser, Server

LONGEST_START, LONGEST_PLAY = 6, 20   # seconds until the end
MOST_FISH = 5                         # of one player: the next would open a chest, which pays by itself
PRODUCTS = {"1001": 25, "1004": 325}  # diamonds; others open offers
PATIENCE = 10                         # seconds until a click that led to nothing is forgotten
PRICE = 50                            # coins for a fish
CLICK = """const frame = document.getElementById('frame').getBoundingClientRect(), [x, y] = arguments;
const tell = (type) => canvas.dispatchEvent(new MouseEvent(type, {clientX: frame.x + x, clientY: frame.y + y, bubbles: true}));
tell('mousemove');
tell('mousedown');
setTimeout(tell, 100, 'mouseup');"""


class Player:
    """Somebody who buys, and writes down what that must lead to."""

    def __init__(self, number):
        self.name = f"player{number}"
        self.possible = []  # (diamonds, coins, things); all but the last are still possible while it isn't kept
        self.fish = self.bought = 0

    def wealth(self, browser):
        player = browser.player()
        return (player["coins"], player["cash"], len(player["items"])) if player.get("items") else None

    def compare(self, browser):
        """Tells what is wrong, if anything is."""
        has = browser.until("the player", lambda: self.wealth(browser))
        should, self.possible = self.possible, [has]
        if should and has not in should:
            return f"{self.name} has {has}, and should have {' or '.join(map(str, should))}"

    def buy(self, diamonds=0, coins=0, fish=0):
        self.possible.append(tuple(a + b for a, b in zip(self.possible[-1], (diamonds, coins, fish))))
        self.fish += fish
        self.bought += 1
        self.since = time.time()

    def play(self, browser):
        """One click, by what is on the screen."""
        panels = browser.look()["panels"]
        if len(self.possible) > 1:
            browser.run("document.getElementById('agree')?.click()")
            has = self.wealth(browser)
            is_sure = has == self.possible[-1] and browser.run("return kept.underWay") == 0  # it can't be lost any more
            if is_sure or (has == self.possible[0] and time.time() > self.since + PATIENCE):
                self.possible = [has]
            return

        def click(name):
            place = browser.resting(name)
            if place:
                browser.run(CLICK, *place)
            return place

        product = random.choice(list(PRODUCTS))
        if "storePanel" in panels and self.fish < MOST_FISH and self.bought % 2 == 0:
            if click("StorePurchasePanel.buyButton"):
                self.buy(coins=-PRICE, fish=1)
            else:
                click("StoreItem.fish01")
        elif "addCurrencyPanel" in panels and self.bought % 2:
            if click(f"CurrencyItem.{product}.buyButton"):
                self.buy(diamonds=PRODUCTS[product])
        elif panels:
            click(panels[-1][0].upper() + panels[-1][1:] + ".closeButton")
        else:
            click("CoinsBar.addCoinsButton" if self.bought % 2 or self.fish == MOST_FISH else "OlvaraScreen.storeButton")


def end_at_once(browser, folder):
    for process in Path("/proc").glob("[0-9]*"):
        try:
            if folder in (process / "cmdline").read_text():
                kill(int(process.name), SIGKILL)
        except OSError:  # it has just ended by itself
            pass


def main(ends=100, seed=1):
    chance = random.Random(seed)
    done = bought = 0
    faults = []
    with tempfile.TemporaryDirectory(ignore_cleanup_errors=True) as folder, \
            Server(players="returning", start={"coins": 30, "cash": 1000}, progressiveSale=None) as server:
        player = Player(0)
        while done < ends:
            with Browser(server.address, f"user-data-dir={folder}", "window-size=400,500") as browser:
                for _ in range(min(chance.randint(1, 5), ends - done)):  # each but the last ends with a new page
                    done += 1
                    browser.open(player.name)
                    if chance.random() < .15:
                        time.sleep(chance.uniform(0, LONGEST_START))
                        continue
                    if wrong := player.compare(browser):
                        faults.append(wrong)
                        print(wrong, file=sys.stderr)
                    since, left = time.time(), chance.uniform(0, LONGEST_PLAY)
                    while time.time() < since + left:
                        player.play(browser)
                    if player.fish == MOST_FISH and chance.random() < .3:
                        bought += player.bought
                        player = Player(done)
                end_at_once(browser, folder)
    print(f"{done} ends, {bought + player.bought} purchases, {len(faults)} faults")
    return bool(faults)


if __name__ == "__main__":
    sys.exit(main(*map(int, sys.argv[1:])))
