/*
 * Tests the rules of the card seasons beneath the windows: the calendar, the drawing of cards,
 * rewards, saving, and the balance of the tables. Several tests call CardSeasonManager directly
 * after Start has brought the game to the village and its card bundle has loaded. One long test
 * keeps its own tally of cards and diamonds, and compares it with the game after every package
 * while TakeUpAgain saves and replaces the manager at random moments. The balance test needs no
 * manager and works on a CardSeasonConfig and a CardSeasonArchive for each simulated player. The
 * random ones are seeded, so a failure can be repeated.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.MergeReward;

namespace Pebblewick.Tests.Collections;

public class CardSeasonManagerTests
{
    /// <summary>
    /// Looked up on each use and not kept, because TakeUpAgain makes a new manager in the middle of
    /// a test.
    /// </summary>
    static CardSeasonManager Cards => CardSeasonManager.Instance!;

    /// <summary>A player in the village to whom cards are open.</summary>
    static void Start(TestGame game)
    {
        game.Login();
        CardSettingData.Instance.openLevel = 1;
        game.EnterVillage();
        game.RunUntil(static () => Cards.IsActive && GameBundleManager.HasLoaded(CardSeasonManager.Bundle));
    }

    [Fact]
    public void Seasons_change_at_midnight_and_come_again_in_turn() => Fresh.Game(static game =>
    {
        game.Login();
        CardSettingData table = CardSettingData.Instance;
        (table.startYear, table.startMonth, table.startDay, table.duration) = (2040, 2, 20, 14);
        table.cardSeasons = [.. new[] { 7, 8, 9 }.Select(static id => new CardSettingData.CardSeason { seasonId = id })];
        // With 14 days from 20 February 2040, a leap year, season 7 lasts until 4 March and 8
        // begins on the 5th. Season 9 follows on 19 March, 7 again on 2 April and 8 again on 16
        // April. The day before the start has no season, shown here as 0.
        foreach ((DateTime day, int season) in new[]
        {
            (new DateTime(2040, 2, 19, 23, 59, 0), 0), (new(2040, 2, 20), 7), (new(2040, 3, 4, 23, 59, 0), 7), (new(2040, 3, 5), 8), (new(2040, 4, 16), 8),
        })
        {
            // Moves the clock by the difference to the calendar of the game, so an offset between
            // CalendarTime and UtcNow doesn't matter.
            game.Platform.Clock.UtcNow += day - GameApp.CalendarTime;
            Assert.Equal(season, CardSeasonManager.GetActiveSeasonDate()?.SeasonId ?? 0);
        }
    });

    /// <summary>
    /// From the first package to the last card and the end of the season, with the game saved and taken up again between any two steps. What was
    /// given must come out of packages, and rewards must come once.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_season_loses_no_card_and_pays_no_reward_twice(int seed) => Fresh.Game(seed, static (game, seed) =>
    {
        Start(game);
        game.AnswerAll();
        // The local dice choose the packages and the moments of saving, while Dice is the source
        // of the game. Both take the same seed.
        Random dice = new(seed);
        Dice.Seed(seed);
        // The tallies start from what the player already has, so cards and diamonds from the start
        // of the game don't disturb the comparison.
        int packages = 0, drawn = Owned(), diamonds = LocalUser.Current.Diamond, complete = 0;
        while (!Cards.HasSeasonRewards)
        {
            Assert.True(packages < 3000, "The album never gets full.");
            // The upper bound is exclusive, so the ids run from 1 to 5.
            int id = dice.Next(1, 6);
            Cards.AddCardPackage(new() { type = RewardType.CardPackage, cardPackageId = id, count = 2 }, "Test");
            TakeUpAgain(dice);
            for (int i = 0; i < 2; i++)
            {
                int count = Cards.OpenCardPackage(out CardSeasonConfig.CardPackage? package).Count;
                // What is opened must be the kind that was just given, also after a save and
                // reload between the two packages.
                Assert.Equal(id, package?.packageId);
                drawn += count;
                packages++;
                TakeUpAgain(dice);
            }
            Assert.False(Cards.HasCardPackage);
            // Double cards count as well, so a card lost or added twice in any save shows here,
            // not at the end.
            Assert.Equal(drawn, Owned());
            // Claims until nothing is due, since one package may finish several groups. A group
            // paid again after a reload would raise the diamonds above the tally.
            while (Cards.TryClaimGroupReward() is { } group)
            {
                complete++;
                diamonds += Diamonds(group.rewards);
                TakeUpAgain(dice);
            }
            Assert.Equal(diamonds, LocalUser.Current.Diamond);
        }
        Assert.Equal(Cards.GetCardGroups().Count, complete);
        Assert.True(Cards.TryClaimSeasonRewards());
        TakeUpAgain(dice);
        // The claim must be remembered across a possible reload, so the second try is refused and
        // the diamonds below include the rewards once.
        Assert.False(Cards.TryClaimSeasonRewards());
        Assert.Equal(diamonds + Diamonds(Cards.GetSeasonRewards()!), LocalUser.Current.Diamond);

        int left = Cards.GetStarCount();
        Cards.RestartSeason();
        TakeUpAgain(dice);
        // Beginning the same season again takes the cards but leaves the stars.
        Assert.Equal((0, left), (Cards.GetSeasonProgress().Owned, Cards.GetStarCount()));

        string season = Cards.GetSeasonName();
        game.Platform.Clock.Advance(CardSettingData.Instance.duration * 24 * 3600);
        Assert.True(Cards.IsOver);
        TakeUpAgain(dice);
        Assert.Equal(season, Cards.GetSeasonName());   // until the player has read that it is over
        int told = 0;
        // The listener is added just before Settlement, so it counts the messages of this one
        // change of season.
        MessageCenter.AddListener(MessageName.ON_CARD_SEASON_ACTIVE, () => told++);
        Cards.Settlement();
        Assert.NotEqual(season, Cards.GetSeasonName());
        Assert.Equal(1, told);
        // Unlike a restart, the change to a new season also clears the stars.
        Assert.Equal(0, Cards.GetStarCount());
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>All cards, double ones included.</summary>
    static int Owned() => Cards.GetCardGroups().Sum(static group => group.cards.Sum(card => Cards.GetCard(group.groupId, card.cardId)?.count ?? 0));

    /// <summary>
    /// Other kinds of reward are left out, as the tally compares diamonds alone.
    /// </summary>
    static int Diamonds(MergeRewards rewards) => rewards.mergeRewards.Where(static reward => reward.type == RewardType.Diamond).Sum(static reward => reward.count);

    /// <summary>Every now and then the game is closed and opened.</summary>
    static void TakeUpAgain(Random dice)
    {
        // Next(4) gives 0 to 3, so about one call in four saves and reloads.
        if (dice.Next(4) > 0)
            return;
        // Saving has to come first: the new manager starts from the stored album, and DetectActive
        // then makes the season active again.
        Cards.SaveUserData();
        _ = new CardSeasonManager();
        Cards.DetectActive();
    }

    [Fact]
    public void After_the_last_card_the_album_shows_itself() => Fresh.Game(static game =>
    {
        Start(game);
        game.AnswerAll();
        // Opens packages without their windows until the album is full. The limit stops a table
        // with which it would never fill.
        for (int i = 0; !Cards.HasSeasonRewards; i++)
        {
            Cards.AddCardPackage(new() { type = RewardType.CardPackage, cardPackageId = 5 }, "Test");
            Cards.OpenCardPackage(out _);
            Assert.True(i < 3000);
        }
        // The album is named as the window to stop at, so that it is still open for the check
        // below.
        UICardSeason album = Windows.Get<UICardSeason>();
        Assert.Equal([nameof(UICardGroupFinish), nameof(UINewItem)], game.AnswerAll(album));
        Assert.True(album.Activite && Cards.NeedRestartSeason);
    });

    /// <summary>
    /// With what the tables give to somebody who does the first ladder and one more step of each day's challenge, and serves some orders while they bring
    /// gifts. He spends his stars on the best chest.
    /// </summary>
    [Fact]
    public void Who_plays_each_day_fills_the_album_in_time_and_not_much_earlier() => Fresh.Game(static game =>
    {
        const int players = 60, giftOrders = 4;
        game.Login();
        WeekChallengeSettingData challenge = WeekChallengeSettingData.Instance;
        List<int> days = [];
        for (int seed = 0; seed < players; seed++)
        {
            Dice.Seed(seed);
            // The players take season 1 and season 2 in turn, so both tables go into the result.
            CardSeasonConfig season = ConfigLoader.Load<CardSeasonConfig>($"{nameof(CardSeasonConfig)}_{1 + seed % 2}")!;
            season.Init();
            CardSeasonArchive album = new();
            album.Init(season);
            int day = 0;
            // Day counts the days used up, and ends at 100 for an album that doesn't fill. Coins
            // carry over from one day to the next.
            for (int coins = 0; day < 100 && album.CardCount < season.CardCount; day++)
            {
                WeekChallengeSettingData.DayChallenge today = challenge.dayConfig[day % 7];
                Open(today.dailyReward.mergeRewards);
                // The coins of the week start from 0 on every seventh day.
                int before = day % 7 == 0 ? 0 : coins;
                coins = before + today.ladder1.Sum(static step => step.weekCoinCount) + today.ladder2[0].weekCoinCount;
                // A gift is given on the day its threshold is crossed: going from 40 to 60 coins
                // opens those that need 41 to 60. The lower bound keeps a gift from being given
                // twice in a week.
                foreach (var gift in challenge.weekConfig.weekRewards.Where(gift => gift.needCount > before && gift.needCount <= coins))
                    Open(gift.rewards.mergeRewards);
                for (int order = 0; order < giftOrders; order++)
                {
                    int value = Dice.Range(30, 120);
                    // A pool with a maxValue of 0 or less has no upper limit. Find takes the first
                    // pool that fits, and a value that fits none ends the test with an exception.
                    List<MergeReward> gifts = TaskDailyRewardSettingData.Instance.taskRewards.Find(pool => pool.minValue <= value && (pool.maxValue <= 0 || value <= pool.maxValue))!.rewards;
                    Open([gifts[Dice.Range(0, gifts.Count)]]);
                }
                CardSeasonConfig.CardBox chest = season.cardBoxes[^1];
                // The chest is opened only if its price could be paid, at most once a day.
                if (album.ConsumeStar(chest.price))
                    Open(chest.rewards.mergeRewards);
            }
            days.Add(day);

            // Draws the packages among the rewards into the album of this player and ignores all
            // else. The cards go in one package after another, so each draw sees what the earlier
            // ones brought.
            void Open(List<MergeReward> rewards)
            {
                foreach (MergeReward reward in rewards.Where(static reward => reward.type == RewardType.CardPackage))
                {
                    foreach (int id in season.OpenPackage(season.GetCardPackage(reward.cardPackageId)!, album))
                    {
                        (int group, int card) = CardSeasonConfig.Split(id);
                        album.AddCard(group, card, season.GetGroup(group)!.GetCard(card)!.star);
                    }
                }
            }
        }
        days.Sort();
        // After sorting, index 30 of 60 is the median and index 54 marks the slowest tenth. The
        // median must lie between 20 and 27 days, and nine in ten must finish within the season.
        Assert.InRange(days[players / 2], 20, 27);
        Assert.InRange(days[players * 9 / 10], 20, CardSettingData.Instance.duration);
    });

    [Fact]
    public void All_cards_have_their_pictures_and_words() => Fresh.Game(static game =>
    {
        Start(game);
        foreach (CardSettingData.CardSeason season in CardSettingData.Instance.cardSeasons)
        {
            CardSeasonConfig config = ConfigLoader.Load<CardSeasonConfig>($"{nameof(CardSeasonConfig)}_{season.seasonId}")!;
            config.Init();
            Cards.LoadPictures();
            game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_cards"));
            // Collects all names that lack something, so one failure shows the whole list. A
            // picture is missing if there is no sprite for it, and a word if the lookup returns
            // the key itself, such as the group name with the card id.
            List<string> missing =
            [
                .. from @group in config.cardGroups
                   from name in @group.cards.Select(card => CardSeasonManager.GetCardIcon(@group.groupName, card.cardId)).Append(CardSeasonManager.GetCardGroupIcon(@group.groupName)).Append($"card_bg{@group.themeId}")
                   where GameBundleManager.GetSprite(name) == null
                   select name,
                .. from @group in config.cardGroups
                   from card in @group.cards
                   where CardSeasonManager.GetCardName(@group.groupName, card.cardId) == $"{@group.groupName}_{card.cardId}"
                   select $"{@group.groupName}_{card.cardId}",
            ];
            Assert.Empty(missing);
            // Each id in this package holds a group and a card, and both parts must exist in the
            // season.
            Assert.All(config.ftuePackage.cards, card => Assert.NotNull(config.GetGroup(CardSeasonConfig.Split(card).GroupId)?.GetCard(CardSeasonConfig.Split(card).CardId)));
            Assert.DoesNotContain(config.cardGroups.SelectMany(static group => group.rewards.mergeRewards), static reward => reward.type == RewardType.CardPackage);
        }
    });

    /// <summary>A season that this version of the game doesn't know, from a save of another one.</summary>
    /// <param name="days">Until it ends; 0 where the save has no dates.</param>
    [Theory]
    [InlineData("CardSeasonArchive", -1, true)]
    [InlineData("CardSeasonArchive", 1, false)]
    [InlineData("CardSeasonArchive_3", 0, true)]   // as the oldest saves have it
    public void A_season_that_is_no_more_makes_room_when_it_is_over(string key, int days, bool isNext) => Fresh.Game((key, days, isNext), static (game, it) =>
    {
        game.Login();
        DateTime now = GameApp.CalendarTime;
        // The save is written under the key of the case before the village is entered, so that it
        // is found as an old one. Without dates both ticks are -1. Otherwise the season began 9
        // days ago and ends a day before or after now.
        ArchiveLoader.Save(it.key, new CardSeasonArchive
        {
            seasonId = 99, startTicks = it.days == 0 ? -1 : now.AddDays(-9).Ticks, endTicks = it.days == 0 ? -1 : now.AddDays(it.days).Ticks, overStar = 5,
        });
        CardSettingData.Instance.openLevel = 1;
        game.EnterVillage();
        game.Seconds(3);
        // An unknown season that still runs keeps the cards inactive, and its 5 stars are not
        // shown.
        Assert.Equal((it.isNext, 0), (Cards.IsActive, Cards.GetStarCount()));
        Cards.SaveUserData();
        CardSeasonArchive kept = ArchiveLoader.Load<CardSeasonArchive>(nameof(CardSeasonArchive));
        // Saving must not wipe the unknown season while it lasts: 99 and its 5 stars stay. Once it
        // is over, the active season has taken its place with no stars.
        Assert.Equal(it.isNext ? (CardSeasonManager.GetActiveSeasonDate()!.Value.SeasonId, 0) : (99, 5), (kept.seasonId, kept.overStar));
    });
}
