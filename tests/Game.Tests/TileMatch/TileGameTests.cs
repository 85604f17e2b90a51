/*
 * Plays the tile game in its windows, together with the pet whose stages it holds and the merge
 * board to which the player returns. Enter brings a new game up to a running stage, Leave pauses
 * that stage and waits for the board, and Begin opens the stage that is due. Tiles are taken
 * through Stage.Take or by taps on the screen, and the tests let time pass with Frame, Seconds and
 * RunUntil. Stage, Board and Pets look up the current instances at each use, so they follow a
 * stage that was left and begun again. Tests about saves run two games, and hand the bytes from
 * the first to the second.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.TileMatch;

/// <summary>The tile game in its windows, with the pet that lives from it.</summary>
public class TileGameTests
{
    /// <summary>
    /// Null once a stage has been left, in spite of its type. Code that may run between stages,
    /// such as TakeAll and Play, asks TavroLogic.Instance itself.
    /// </summary>
    static TavroLogic Stage => TavroLogic.Instance!;
    static RunningStage Board => Stage.RunningData.CurrentData;
    static PetManager Pets => PetManager.Instance!;

    /// <summary>
    /// The order matters: the level that opens the pets is set before the village is entered, and
    /// both bundles are in before DetectActive, since a pet is announced only when its pictures are
    /// there.
    /// </summary>
    static void Enter(TestGame game)
    {
        game.Login(hasOffers: true);
        // Level 999 keeps the start gift out of reach, and without configs there are no little
        // games, so neither comes up before the window of the pet.
        StartGiftSettingData.Instance.openLevel = 999;
        LittleGameSettingData.Instance.configs.Clear();
        LocalUser.Current.MergeLevel = PetConfig.Instance.openLevel;
        game.EnterVillage();
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_tilematch") && GameBundleManager.HasLoaded("ui/ui_pet"), 30);
        Pets.DetectActive();
        game.RunUntil(static () => Windows.IsActive<UINewPet>());
        game.Seconds(1);
        game.Tap("UINewPet/m_buttonClaim");
        game.Seconds(1);
        game.OpenBoard();
        Begin(game);
    }

    static void Begin(TestGame game)
    {
        Assert.True(TileMatchManager.Instance!.EnterGame());
        game.RunUntil(static () => TavroLogic.Instance is { IsPlaying: true });
        game.Seconds(1);
    }

    /// <summary>
    /// Finds the first tile that can be clicked, of the given colour or of any when it is 0. First
    /// throws if there is none.
    /// </summary>
    static TilePosition Open(int color = 0) => Board.Places().First(place => Board.IsClickAbleBlock(place) && (color == 0 || Board.GetBlockColor(place) == color));

    /// <summary>
    /// Plays to the end without filling the tray, by asking for the colour that lies first in it
    /// until three have gone together. With 5 in the tray it takes two more of 5, and then any open
    /// tile. It needs an open tile of that colour at each step, or Open throws.
    /// </summary>
    static void TakeAll(TestGame game)
    {
        // The instance is asked again in each round, as the stage may end with the tile just
        // taken.
        while (TavroLogic.Instance is { IsPlaying: true } && Board.GetBlockCount() > 0)
        {
            int color = Stage.CollectColor.Count > 0 ? Stage.CollectColor[0] : 0;
            Assert.True(Stage.Take(Open(color)));
            game.Frame();
        }
    }

    [Fact]
    public void A_developer_wins_a_stage_with_tiles_in_the_tray() => Fresh.Game(static game =>
    {
        Enter(game);
        Assert.True(Stage.Take(Open()));
        game.Seconds(2);
        // Single throws when no command has this name or two have it, so a renamed command fails
        // here.
        DevelopTable.All.Single(static command => command.Name == "Tiles: the stage is won").Run("");
        game.RunUntil(static () => Windows.IsActive<UIStageFinish>());
    });

    [Fact]
    public void The_music_of_a_map_goes_on_over_board_and_tiles_and_is_back_at_the_next_start()
    {
        List<byte[]> saves = [];
        Fresh.Game(saves, static (game, saves) =>
        {
            Enter(game);
            AssertMusic("sound_inmap");
            TileMatchManager.Instance!.OnStagePause();
            game.Seconds(3);
            // Loads map 2 from the merge board, with its own music, which must then outlast the
            // board and the stage.
            GameApp.Instance!.ReloadState(new MapState(2, MapState.LoadingType.SwitchMap));
            game.Frame(2);
            game.RunUntil(GameWays.IsVillageReady);
            game.Seconds(1);
            // The condition itself ends a story that has begun, so the wait goes on until none is
            // left to end and the HUD has come in.
            game.RunUntil(() => !game.EndStory() && HudManager.Instance is { IsShowOver: true });
            AssertMusic("sound_harbour");
            game.OpenBoard();
            AssertMusic("sound_harbour");
            Begin(game);
            AssertMusic("sound_harbour");
            GameApp.Instance!.ForceSave();
            saves.Add(game.Platform.Data.Read("save"));
        });
        Fresh.Game(saves, static (game, saves) =>
        {
            // The save has to be there before Login, so that the music of map 2 can begin with it
            // and not only with the map.
            game.Platform.Data.Write("save", saves[0]);
            game.Login();
            game.RunUntil(static () => Host.Current.Sounds.IsPlaying("sound_harbour"));   // before there is a map
            game.EnterVillage();
            AssertMusic("sound_harbour");
        });

        // Compares the whole list of those playing, so a second piece sounding over the right one
        // fails as well as silence.
        static void AssertMusic(string name) =>
            Assert.Equal([name], new[] { "sound_inmap", "sound_harbour", "sound_evening" }.Where(Host.Current.Sounds.IsPlaying));
    }

    [Fact]
    public void Who_closes_the_game_before_the_next_pet_was_announced_has_it_among_the_others()
    {
        List<byte[]> saves = [];
        Fresh.Game(saves, static (game, saves) =>
        {
            Enter(game);
            // The first pet grows up, and the merge exp then raises the level far enough for the
            // second. Two pets count now but the first is still selected, and the game is saved
            // before any window could announce the new one.
            Pets.AddPetExp(10_000);
            LocalUser.Current.AddMergeExp(2000, "Test", refresh: true);   // to where the second one lives
            Assert.Equal((2, 1), (Pets.GetMaxPetCount(), Pets.GetPetSelected()));
            GameApp.Instance!.ForceSave();
            saves.Add(game.Platform.Data.Read("save"));
        });
        Fresh.Game(saves, static (game, saves) =>
        {
            game.Platform.Data.Write("save", saves[0]);
            game.Login();
            game.EnterVillage();
            // Leaves time for a window that must not come: the second pet counts already and is
            // not announced late.
            game.Seconds(5);
            Assert.Equal((2, false), (Pets.GetMaxPetCount(), Windows.IsActive<UINewPet>()));
        });
    }

    [Fact]
    public void The_news_of_a_pet_waits_until_its_pictures_have_come() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        StartGiftSettingData.Instance.openLevel = 999;
        LittleGameSettingData.Instance.configs.Clear();
        game.EnterVillage();
        LocalUser.Current.MergeLevel = PetConfig.Instance.openLevel;   // many levels at once
        Pets.DetectActive();
        game.Seconds(5);
        // Five seconds pass without a window or an error, because the level was raised after the
        // village was entered and the pictures for it aren't loaded.
        Assert.Null(Windows.CurrentPop);
        Assert.Empty(game.ErrorLines);
        // Loads what belongs to the level now reached. The news appears then without another
        // DetectActive, so it was kept waiting and not dropped.
        MapState.TryLoadBundle();
        game.RunUntil(static () => Windows.CurrentPop is UINewPet);
    });

    [Fact]
    public void A_stage_is_won_and_lets_the_pet_grow() => Fresh.Game(static game =>
    {
        Enter(game);
        int coins = LocalUser.Current.TileCoin, stars = LocalUser.Current.Star;
        TakeAll(game);
        // The window becomes wide before the end of the stage is shown, so the scale of Feast
        // below is the one for this shape.
        game.Resize(1920, 1080);
        game.RunUntil(static () => Windows.IsActive<UIStageFinish>());
        game.Seconds(2);
        Assert.Equal(1.4f, game.Find("UIStageFinish/Feast").Transform.LocalScale.X, .001f);
        // The first stage has 9 tiles and each one taken costs a coin, hence coins - 9. The win
        // brings 15 stars and moves the pet on to stage 2.
        Assert.Equal((coins - 9, stars + 15, 2, "10/20"), (LocalUser.Current.TileCoin, LocalUser.Current.Star, Pets.GetPetStageId(), Pets.GetPetProgressText()));
        game.Tap("UIStageFinish/m_buttonBack");
        game.RunUntil(static () => MergeLogic.Instance!.IsPlaying);
        Assert.Null(TavroLogic.Instance);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Each_stage_that_is_won_leads_into_the_next_garden_and_the_last_into_the_first() => Fresh.Game(static game =>
    {
        Enter(game);
        TileMatchManager tiles = TileMatchManager.Instance!;
        Assert.Equal(0, tiles.GetBackground());
        TakeAll(game);
        game.RunUntil(static () => Windows.IsActive<UIStageFinish>());
        Assert.Equal(1, tiles.GetBackground());
        // The win has already led to garden 1, so the loop starts there. With 4 gardens
        // NextBackground would run three times, from 1 to 2, to 3 and back to 0.
        for (int i = 1; i < GameUitil.BackGroundCount; i++)
        {
            Assert.NotNull(GameBundleManager.GetSprite(GameUitil.GetGameBackGroundStr(i)));
            tiles.NextBackground();
        }
        Assert.Equal(0, tiles.GetBackground());
        Assert.Equal(GameUitil.BackGroundCount, GameUserItemManager.Instance!.GetBackGroundList().Count);
    });

    [Fact]
    public void Lent_boosters_are_used_first_and_only_in_a_stage() => Fresh.Game(static game =>
    {
        Enter(game);
        GameUserItemManager items = GameUserItemManager.Instance!;
        // Three of one booster by different ways: one owned, one with a time limit and one lent
        // for the stage.
        items.AddItem(GameItem.ItemInGame_Resort, 1);
        items.AddItem(GameItem.ItemInGame_Resort, 1, limit: 5);
        items.AddTemporaryItem(GameItem.ItemInGame_Resort, 1);
        Assert.Equal(3, items.GetItemCount(GameItem.ItemInGame_Resort));
        Assert.Equal("3", Badge());
        TileMatchManager.Instance!.ExitGame();
        // The lent one doesn't count outside a stage, so 3 become 2. In the next stage it is back,
        // which is why the badge still reads 2 after one has been used.
        Assert.Equal(2, items.GetItemCount(GameItem.ItemInGame_Resort));
        Begin(game);
        Assert.True(items.UseItem(GameItem.ItemInGame_Resort, 1));
        Assert.Equal("2", Badge());
        // Lets the limited booster run out, which leaves the owned one.
        game.Platform.Clock.Advance(300);
        game.Seconds(2);
        Assert.Equal("1", Badge());   // one more could only be bought

        static string Badge() => Windows.Get<UIGameTop>().transform.Object.Find("Booster2")!.Find("Count")!.Get<Label>()!.Text;
    });

    /// <summary>The tries of the ten stages before, and the colours of one that has 8 by itself.</summary>
    [Theory]
    [InlineData(9, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1)]
    [InlineData(8, 1, 1, 2, 1, 1, 1, 3, 1, 1, 2)]
    [InlineData(7, 4, 1, 2, 1, 3, 1, 3, 1, 4, 2)]
    public void Stages_fit_themselves_to_who_plays_and_become_easier_after_some_tries(int colors, params int[] tries) => Fresh.Game((colors, tries), static (game, given) =>
    {
        Enter(game);
        StageDifficultyManager difficulty = StageDifficultyManager.Instance!;
        // Hides the outer Begin. It asks for the number of colours, which counts as a try of the
        // stage, and opens no window.
        int Begin() => difficulty.GetCurStageColorCount(TileMatchManager.GetStageId(), 8);

        foreach (int count in given.tries)
        {
            // Asks until the stage has had the given number of tries. In these first ten stages
            // the answer stays at the 8 of the stage, however many there are.
            while (difficulty.CurStageOpenCount < count)
                Assert.Equal(8, Begin());
            Pets.OnStageFinished(0);
            // Makes the first try of the next stage, so that the count compared above is the one
            // of the stage now due. After the tenth it is left out, since the tries of the
            // eleventh are counted below.
            if (TileMatchManager.GetStageId() <= given.tries.Length)
                Begin();
        }
        // The eleventh stage is the first to look back: ten stages won at the first try give 9
        // colours, a few repeats leave 8, and many bring 7. This holds for the first failCount
        // tries.
        for (int i = 0; i < DynamicDifficulty.Instance.failCount; i++)
            Assert.Equal(given.colors, Begin());
        // One try more than failCount gives 7 colours, whether the stage began with 9, 8 or 7.
        Assert.Equal(7, Begin());
        difficulty.OnStageFailed();   // at once, which was no real try
        // The failed try has been taken off again: failCount + 1 tries were made, and failCount
        // are left.
        Assert.Equal(DynamicDifficulty.Instance.failCount, difficulty.CurStageOpenCount);
    });

    [Fact]
    public void Another_pet_that_the_player_chooses_is_at_home_at_once() => Fresh.Game(static game =>
    {
        Enter(game);
        TileMatchManager.Instance!.ExitGame();
        game.AnswerAll();
        LocalUser.Current.MergeLevel = 50;
        Pets.AddPetExp(10000);
        Pets.DetectActive();
        // Counts the second pet as claimed, so that its announcement doesn't stand in the way of
        // the window opened next.
        Pets.SetNewPetClaimed(2);
        Windows.Pop<UIPetInfo>();
        game.Seconds(1);
        string before = game.TextOf("UIPetInfo/TextName");
        game.Tap("UIPetInfo/m_buttonHead");
        game.Seconds(1);
        // The buttons of all pets share one name, and the one at index 1 belongs to pet 2.
        game.Tap(Aim.PointOf(Aim.At("UIPetList/m_buttonPet")[1]));
        game.Seconds(.5f);
        game.Tap("UIPetList/m_buttonClose");
        game.Seconds(1);
        Assert.Equal(2, Pets.GetPetSelected());
        Assert.NotEqual(before, game.TextOf("UIPetInfo/TextName"));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>Their stages are numbered from 1 on for each, and lie elsewhere among those of the game.</summary>
    [Fact]
    public void Stages_of_later_pets_stay_as_they_are_however_often_they_are_tried() => Fresh.Game(static game =>
    {
        Enter(game);
        TileMatchManager.Instance!.ExitGame();
        LocalUser.Current.MergeLevel = 50;
        Pets.AddPetExp(10000);
        Pets.SetPetSelected(2);
        // Twelve stages are finished without being played, so the pet stands at its stage 13,
        // beyond the ten after which the first pet's stages begin to change.
        for (int i = 0; i < 12; i++)
        {
            Begin();
            Pets.OnStageFinished(0);
        }
        Assert.Equal((13, PetManager.PetState.NewUnlocked), (TileMatchManager.GetStageId(), Pets.GetPetState()));
        // One try more than failCount, which would make a stage of the first pet easier. Here 8
        // goes in and 9 comes out each time.
        for (int i = 0; i <= DynamicDifficulty.Instance.failCount; i++)
            Assert.Equal(9, Begin());

        // Passes the number of the stage among all those of the game, and not the pet's own count
        // that GetStageId gives.
        static int Begin() => StageDifficultyManager.Instance!.GetCurStageColorCount(Pets.GetCurrentPetStage()!.stageData!.StageNum, 8);
    });

    [Fact]
    public void A_stage_that_begins_on_the_map_has_none_of_its_buttons() => Fresh.Game(static game =>
    {
        Enter(game);
        GoToMap();
        game.Seconds(2);
        Begin(game);
        // The stage was begun from the map, where the HUD is active, so entering has to put it
        // away.
        Assert.False(HudManager.Instance!.IsActive);
        GoToMap();
        Assert.Empty(game.ErrorLines);

        // Needs a running stage, as it leaves that first. The way to the map leads over the merge
        // board and its back button.
        void GoToMap()
        {
            Leave(game);
            game.Seconds(1);
            game.Tap("UIMergeBottom/m_buttonBack");
            game.RunUntil(static () => HudManager.Instance!.IsActive);
        }
    });

    [Fact]
    public void A_developer_plays_whatever_stage_he_wants() => Fresh.Game(static game =>
    {
        Enter(game);
        Stage.ChangeStage(25);
        game.Seconds(1);
        Assert.Equal((25, true), (Stage.ToArchive().stageData!.StageNum, Stage.IsPlaying));
        Assert.True(Stage.Take(Open()));
        Stage.ChangeStage(-1);   // there is none
        // The tile taken before still lies in the tray, so a number without a stage leaves the
        // running one as it is.
        Assert.Single(Stage.CollectColor);
    });

    [Fact]
    public void The_back_key_asks_whether_to_give_up() => Fresh.Game(static game =>
    {
        Enter(game);
        game.Back();
        game.Seconds(1);
        Assert.True(Windows.IsActive<UIGiveUp>());
        // The second press closes only the question, and the stage goes on.
        game.Back();
        game.Seconds(1);
        Assert.Null(Windows.CurrentPop);
        Assert.True(Stage.IsPlaying);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_end_of_a_stage_shows_an_ad_once_a_day_and_then_the_way_to_have_none() => Fresh.Game(static game =>
    {
        StandIns.Mode = StandIns.Answer.Plays;
        Enter(game);
        // Raises the level to where the offer against ads opens, and never lowers a higher one.
        LocalUser.Current.MergeLevel = Math.Max(LocalUser.Current.MergeLevel, ExemptAdsConfig.Instance.openLevel);
        // Puts the last ad far into the past, so that the pause between two ads can't hold this
        // one back.
        AdsPlaySetting.LastShowAdTime = -1000;
        TakeAll(game);
        game.RunUntil(static () => Windows.IsActive<UIStageFinish>());
        game.Seconds(2);
        game.Tap("UIStageFinish/m_buttonBack");
        game.Seconds(6);
        game.Tap("UIMockADS/CancelBtn");
        game.RunUntil(static () => Windows.IsActive<UIExemptAdsCard>());
        game.Seconds(1);
        game.Back();
        game.RunUntil(static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false } && Windows.CurrentPop == null);
        // The pause is out of the way again, so when no ad comes now, it is because the one for
        // today has been shown.
        AdsPlaySetting.LastShowAdTime = -1000;
        ExemptAdsManager.TryShowInsert(ExemptAdsConfig.InsertAdsPoint.FinishTile);
        game.Seconds(1);
        Assert.False(Windows.IsActive<UIMockADS>());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_tray_stands_in_the_middle_also_when_the_window_has_changed_its_shape() => Fresh.Game(static game =>
    {
        Enter(game);
        foreach ((int width, int height) in ((int, int)[])[(1280, 800), (540, 1200)])
        {
            game.Resize(width, height);
            // The place with number 3 is the middle one, so it must lie at half the width: at 640
            // of 1280 and at 270 of 540, give or take 2.
            Assert.Equal(width / 2f, Aim.PointOf(game.Find("UIGameTop/BlockSpace_3")).X, 2f);
        }
    });

    [Fact]
    public void An_ad_opens_one_more_place_when_the_tray_stays_nearly_full() => Fresh.Game(static game =>
    {
        StandIns.Mode = StandIns.Answer.Plays;
        Enter(game);
        BeginLater(game, 12);
        // Five tiles bring no offer even after two seconds. With six it comes only when the tray
        // has stayed so for a while: not after 0.8 seconds, but after 1.8.
        FillTray(5);
        game.Seconds(2);
        Assert.False(IsOffered());
        FillTray(6);
        game.Seconds(.8f);
        Assert.False(IsOffered());
        game.Seconds(1);
        Assert.True(IsOffered());
        game.Tap("UIGameTop/ButtonAdsGrid");
        game.Seconds(6);
        game.Tap("UIMockADS/CancelBtn");
        game.Seconds(1);
        // The place is open and the stage goes on, and the button is gone, as there is no second
        // place to be had.
        Assert.Equal((true, true, false), (Stage.HasExtraPlace, Stage.IsPlaying, IsOffered()));
        Assert.Empty(game.ErrorLines);

        static bool IsOffered() => Aim.At("UIGameTop/ButtonAdsGrid").Count > 0;
    });

    [Fact]
    public void A_stage_that_is_left_goes_on_with_the_same_tiles() => Fresh.Game(static game =>
    {
        Enter(game);
        Stage.Take(Open());
        Stage.Take(Open());
        game.Seconds(1);
        string tiles = Tiles();
        game.Tap("UIGameTop/m_buttonClose");
        game.Seconds(2);
        Assert.True(MergeLogic.Instance!.IsPlaying);
        Pets.SaveUserData();
        Begin(game);
        Assert.Equal(tiles, Tiles());
        // Playing on to the win shows that the restored tiles can also be taken, and don't just
        // look the same.
        TakeAll(game);
        game.RunUntil(static () => Windows.IsActive<UIStageFinish>());

        // Puts the tiles with their places and colours, the tray in its order and the coins spent
        // into one text, so that one comparison covers them all.
        static string Tiles() => $"{string.Join(' ', Board.Places().Select(static place => $"{place}{Board.GetBlockColor(place)}"))} {string.Join(' ', Stage.CollectColor)} {Stage.CostCoins}";
    });

    [Fact]
    public void Who_leaves_at_once_is_back_on_the_board() => Fresh.Game(static game =>
    {
        Enter(game);
        TileMatchManager.Instance!.OnStagePause();
        game.RunUntil(static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false });
        // Begin isn't used here, because it lets another second pass. The stage has to be left
        // while the merge board is still moving away.
        TileMatchManager.Instance.EnterGame();
        game.RunUntil(static () => TavroLogic.Instance is { IsPlaying: true });
        Assert.True(MergeLogic.Instance!.IsMoving);
        TileMatchManager.Instance.OnStagePause();
        game.RunUntil(static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false });
        Assert.False(GlobalVars.matchRoot!.ActiveSelf);   // nothing is left of the stage
    });

    [Fact]
    public void Who_goes_on_to_the_village_sees_it_also_when_the_board_never_covered_the_garden() => Fresh.Game(static game =>
    {
        Enter(game);
        // With a background that can't be read the board never covers the garden, so the root of
        // the tile game stays active after leaving. In the test above it is switched off by then.
        SkinConfig.Instance.GetSkinConfig(SkinManager.Instance!.GetCurSkinId()).topBg = "a land that can't be read";
        TileMatchManager.Instance!.OnStagePause();
        game.RunUntil(static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false });
        game.Seconds(1);
        Assert.True(GlobalVars.matchRoot!.ActiveSelf);
        // Going on to the village is the other moment that has to switch the root off, when the
        // board didn't.
        MergeLogic.Instance!.HideMergeArea(showHud: true, null);
        game.Frame();
        Assert.False(GlobalVars.matchRoot.ActiveSelf);
    });

    [Fact]
    public void Music_ends_at_once_when_it_is_switched_off_in_a_stage() => Fresh.Game(static game =>
    {
        Enter(game);
        game.Tap("UIGameTop/SettingBtn");
        game.Seconds(1);
        game.Tap("UIGameTop/MusicBtn");
        // No frame is run between tap and check, so both the setting and the sound itself must
        // change within the tap.
        Assert.Equal((false, false), (GameAudioManager.IsMusicOpen, game.Host.Sounds.Music.On));
        game.Seconds(1);
        game.Tap("UIGameTop/MusicBtn");
        Assert.Equal((true, true), (GameAudioManager.IsMusicOpen, game.Host.Sounds.Music.On));
    });

    [Fact]
    public void The_last_tile_can_be_taken_back_and_help_completes_three() => Fresh.Game(static game =>
    {
        Enter(game);
        TilePosition first = Open();
        int color = Board.GetBlockColor(first);
        Stage.Take(first);
        Assert.True(Stage.OnUseBoosters(GameItem.ItemInGame_UnDo));
        // The stage doesn't play while the tile is on its way back, so its place is looked at only
        // after that.
        game.RunUntil(static () => Stage.IsPlaying);
        Assert.Equal((color, 0, null), (Board.GetBlockColor(first), Stage.CollectColor.Count, Stage.CurrentClickBlock));
        // With the one tile taken back there is nothing more to undo, and the booster is refused.
        Assert.False(Stage.OnUseBoosters(GameItem.ItemInGame_UnDo));
        Assert.True(Stage.OnUseBoosters(GameItem.ItemInGame_Match3));
        // Help takes three of the 9 tiles from the board, which leaves 6, and none of them stays
        // in the tray.
        Assert.Equal((6, 0), (Board.GetBlockCount(), Stage.CollectColor.Count));
        Assert.True(Stage.OnUseBoosters(GameItem.ItemInGame_Resort));
        game.Seconds(2);
        Stage.Take(Open());
        game.Seconds(1);
        Assert.True(Stage.OnUseBoosters(GameItem.ItemInGame_Remove3));
        game.Seconds(1);
        Assert.True(Stage.RunningData.HasPassBlock());
        // Brings the tile that was put aside back into the tray. TakeAll looks at board and tray
        // alone, and would miss its picture for the last three.
        Assert.True(Stage.TakeAside(0));
        game.Seconds(1);
        TakeAll(game);
        game.RunUntil(static () => Windows.IsActive<UIStageFinish>());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_gap_of_a_tile_that_is_taken_back_closes_when_it_is_there() => Fresh.Game(static game =>
    {
        Enter(game);
        TilePosition first = Open();
        int color = Board.GetBlockColor(first);
        Stage.Take(first);
        // Takes a tile of another picture between two alike. The third joins the first in the
        // tray, so the other one is pushed to the right end, and undoing the third leaves a gap in
        // front of it.
        Stage.Take(Board.Places().First(place => Board.IsClickAbleBlock(place) && Board.GetBlockColor(place) != color));
        Stage.Take(Open(color));
        game.Seconds(2);
        Transform tray = game.Find("FlyBlockBoard").Transform;
        // Finds the last tile by where it stands, since the order of the children needn't be that
        // of the tray.
        Transform last = Enumerable.Range(0, tray.Count).Select(i => tray[i]).Where(static tile => tile.Object.ActiveSelf).MaxBy(static tile => tile.Position.X)!;
        float place = last.Position.X;
        Assert.True(Stage.OnUseBoosters(GameItem.ItemInGame_UnDo));
        while (!Stage.IsPlaying)
        {
            // The last tile must not move at all while the other flies back. It closes the gap
            // only once the stage plays again.
            Assert.Equal(place, last.Position.X);
            game.Frame();
        }
        game.Seconds(1);
        Assert.True(last.Position.X < place);
    });

    [Fact]
    public void Without_coins_no_tile_is_taken_and_the_stage_waits() => Fresh.Game(static game =>
    {
        Enter(game);
        LocalUser.Current.TileCoin = 0;
        Assert.False(Stage.Take(Open()));
        game.RunUntil(static () => Windows.IsActive<UINoTileCoin>());
        // The refused tile is still on the board: all 9 are there and the tray is empty.
        Assert.Equal((9, 0), (Board.GetBlockCount(), Stage.CollectColor.Count));

        game.Seconds(1);
        game.Tap("UINoTileCoin/m_buttonPlay");
        game.Seconds(1);
        Assert.Equal((null, true), (Windows.CurrentPop, Stage.IsPlaying));
    });

    [Fact]
    public void A_window_may_open_by_itself_during_a_stage_but_no_new_pet() => Fresh.Game(static game =>
    {
        Enter(game);
        bool opened = false;
        // Stands for any window that may open anywhere. It sets a flag and shows nothing, so
        // CurrentPop remains free for the check below.
        MapPopManager.Add("Test").SetPlace(MapPopManager.PopPlace.AnyWhere).SetCondition(static () => true).SetPop(() => opened = true);
        LocalUser.Current.MergeLevel = 40;
        Pets.AddPetExp(10_000);   // this one is grown up, and the next one comes
        game.RunUntil(() => opened, 2);
        game.Seconds(1);
        // The next pet is due as well, but its window is held back until the stage has been left.
        Assert.Null(Windows.CurrentPop);
        Leave(game);
        game.RunUntil(static () => Windows.CurrentPop is UINewPet);
    });

    /// <summary>A stage with more pictures than the tray has places.</summary>
    static void BeginLater(TestGame game, int stage)
    {
        // The running stage is left before another is saved as the pet's current one, so that
        // Begin opens the saved one.
        Leave(game);
        Pets.SaveCurrentPetStage(new() { stageData = StageData.LoadStage(stage) });
        Begin(game);
    }

    static void Leave(TestGame game)
    {
        TileMatchManager.Instance!.OnStagePause();
        // Waits until the board has also stopped moving, since tests go on to tap it or to begin
        // the next stage.
        game.RunUntil(static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false });
    }

    /// <summary>Takes tiles without ever having three of a picture.</summary>
    static void FillTray(int count)
    {
        // Takes a tile only if fewer than two of its picture are in the tray. That way n pictures
        // give at most 2n tiles, so six need at least three pictures among those lying open, or
        // First throws.
        while (Stage.CollectColor.Count < count)
            Assert.True(Stage.Take(Board.Places().First(static place => Board.IsClickAbleBlock(place) && Stage.CollectColor.Count(color => color == Board.GetBlockColor(place)) < 2)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_extra_place_stays_when_the_stage_is_left_and_a_full_tray_can_be_paid_for(bool isLeft) => Fresh.Game(isLeft, static (game, isLeft) =>
    {
        Enter(game);
        BeginLater(game, 12);
        // Opens the extra place first, so that the usual number of tiles doesn't fill the tray and
        // the stage still plays after it was left.
        Stage.OpenAdsGrid();
        FillTray(TileTray.Places);
        Leave(game);
        Begin(game);
        Assert.Equal((true, TileTray.Places), (Stage.IsPlaying, Stage.CollectColor.Count));

        FillTray(TileTray.Places + 1);
        LocalUser.Current.Diamond = 0;
        game.RunUntil(static () => Windows.IsActive<UIAddStep>());
        game.Seconds(1);
        game.Tap("UIAddStep/ContinueBtn");
        game.Seconds(1);
        // Without diamonds the button changes nothing: the stage stands still and the tray stays
        // full.
        Assert.Equal((false, TileTray.Places + 1), (Stage.IsPlaying, Stage.CollectColor.Count));
        // Closes what came up for want of diamonds until the offer to go on is back. After five
        // windows it gives up, and the tap below fails instead of the test running forever.
        for (int offers = 0; Windows.CurrentPop is not UIAddStep && offers < 5; offers++)
        {
            Windows.ClosePop();
            game.Seconds(2);
        }
        LocalUser.Current.Diamond = 100;
        int left = 100 - TileMatchConfig.Instance.continueCost[0];
        game.Tap("UIAddStep/ContinueBtn");
        // The price is taken at once, but the tiles stay in the tray until the window has gone.
        Assert.Equal((false, TileTray.Places + 1, left), (Stage.IsPlaying, Stage.CollectColor.Count, LocalUser.Current.Diamond));
        if (isLeft)   // as if the game was closed before the window had gone
        {
            Leave(game);
            Begin(game);
        }
        game.RunUntil(static () => Stage.IsPlaying);
        // Three of the Places + 1 tiles have been put aside, which leaves Places - 2. The diamonds
        // are the same as before, so leaving in between neither loses what was paid for nor
        // charges it twice.
        Assert.Equal((TileTray.Places - 2, 3, left), (Stage.CollectColor.Count, Enumerable.Range(0, 3).Sum(static stack => Stage.RunningData.PassBlocks(stack).Count()), LocalUser.Current.Diamond));
        game.Seconds(2);
        Assert.False(Windows.IsActive<UIAddStep>());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_tile_that_is_taken_back_on_its_way_aside_leaves_nothing_there() => Fresh.Game(static game =>
    {
        Enter(game);
        FillTray(2);
        game.Seconds(1);
        Assert.True(Stage.OnUseBoosters(GameItem.ItemInGame_Remove3));
        // Follows at once, with no frame in between, so the tile is still on its way to stack 0. A
        // second later that stack shows nothing, and stack 1 shows the other tile.
        Assert.True(Stage.TakeAside(0));
        game.Seconds(1);
        Assert.Equal((0, 1), (Shown(0), Shown(1)));

        int Shown(int stack)
        {
            Transform tiles = game.Find($"UIGameTop/Block{stack}").Transform;
            return Enumerable.Range(0, tiles.Count).Count(i => tiles[i].Object.ActiveSelf);
        }
    });

    /// <summary>Everything at any moment, as fast as fingers can: what lies on the board, in the tray and beside it stays in threes.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]   // leaves a second part with tiles aside
    public void However_a_stage_is_played_no_tile_gets_lost(int seed) => Fresh.Game(seed, static (game, seed) =>
    {
        Enter(game);
        (LocalUser.Current.TileCoin, LocalUser.Current.Diamond) = (100_000, 100_000);
        // The seed fixes the choices made here, so a failing row can be played again.
        var dice = new Random(seed);
        // The upper end is not included, so this picks a stage from 12 up to the last one before
        // those that repeat.
        BeginLater(game, dice.Next(12, TileMatchConfig.Instance.startLoopLevel));
        for (int i = 0; i < 300; i++)
        {
            Play(game, dice);
            Assert.All(AllTiles().CountBy(static color => color), static color => Assert.Equal(0, color.Value % TileTray.Alike));
            // Compares the tiles counted here with the game's own count. Between two stages both
            // are 0.
            Assert.Equal(AllTiles().Count(), TavroLogic.Instance?.GetLeftBlockCount() ?? 0);
        }
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// Makes one move. An open window is answered first, then a new stage is begun if there is
    /// none. Otherwise the stage is now and then left and resumed, and in all other cases something
    /// on the screen is tapped.
    /// </summary>
    static void Play(TestGame game, Random dice)
    {
        string? window = Windows.CurrentPop switch
        {
            UIAddStep => dice.Next(4) == 0 ? "UIAddStep/GiveUpBtn" : "UIAddStep/ContinueBtn",
            UIGiveUp => dice.Next(2) == 0 ? "UIGiveUp/GiveUpBtn" : "UIGiveUp/ContinueBtn",
            UIStageFinish => "UIStageFinish/m_buttonContinue",
            _ => null,
        };
        if (window != null)
        {
            game.Seconds(1);
            game.Tap(window);
            game.Seconds(1);
        }
        else if (TavroLogic.Instance == null)
        {
            game.RunUntil(static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false });
            Pets.SaveCurrentPetStage(new() { stageData = StageData.LoadStage(dice.Next(12, TileMatchConfig.Instance.startLoopLevel)) });
            Begin(game);
        }
        else if (dice.Next(40) == 0 && Stage.CanBeLeft)
        {
            // Taken before leaving, as there is no Stage afterwards. It then goes through JSON and
            // back, so the stage resumes from what a save can hold.
            StageArchive left = Stage.ToArchive();
            Leave(game);
            Pets.SaveCurrentPetStage(GameSerialization.FromEngineJson<StageArchive>(GameSerialization.ToEngineJson(left, prettyPrint: false)));
            // Begin would wait for a stage that plays, but one left with a full tray may come back
            // waiting for an answer.
            Assert.True(TileMatchManager.Instance!.EnterGame());
            game.Seconds(1);
        }
        else
        {
            // Of a blind group only the place where its front tile is seen can be tapped, so it
            // adds one place however many tiles it holds.
            TilePosition[] open = [.. Board.Places().Where(Board.IsClickAbleBlock), .. Board.blindBlockGroups.Select(static group => group.viewPos)];
            string[] buttons = ["Booster0", "Booster1", "Booster2", "Block0", "Block1", "Block2"];
            if (open.Length == 0 || dice.Next(8) == 0 || !Stage.IsPlaying)   // the tiles of the next part are still to come
                game.Tap("UIGameTop/" + buttons[dice.Next(buttons.Length)]);
            else
            {
                // Taps the screen where the tile is drawn and doesn't call Take, so the input goes
                // the way of a finger and may come at a moment when the game refuses it.
                Vector3 point = GlobalVars.cameraMatch!.WorldToScreen(Stage.View.PlaceOf(open[dice.Next(open.Length)]));
                game.Tap(new Vector2(point.X, point.Y));
            }
            // Lets 0 to 11 frames pass, so the next move often falls into the middle of a
            // movement.
            game.Frame(dice.Next(12));
        }
    }

    /// <summary>
    /// Gathers the tiles of board, blind groups, tray and stacks aside. Entries of 0 or less in the
    /// stacks are not tiles and are left out.
    /// </summary>
    static IEnumerable<int> AllTiles() => TavroLogic.Instance == null ? []
        : [.. Board.Places().Select(Board.GetBlockColor), .. Board.blindBlockGroups.SelectMany(static group => group.blocks), .. Stage.CollectColor,
            .. Enumerable.Range(0, TavroRunningData.PassStacks).SelectMany(Stage.RunningData.PassBlocks).Where(static color => color > 0)];

    [Fact]
    public void Who_has_coins_but_no_energy_is_reminded_of_the_stages() => Fresh.Game(static game =>
    {
        Enter(game);
        Leave(game);
        HeartManager.AddHeart(100, "Test", refresh: true);
        game.Seconds(2);
        Assert.False(Tip().ActiveSelf);
        // Uses up all energy but 19, since the reminder is for those who have too little of it.
        HeartManager.UseHeart("Test", HeartManager.heartCount - 19, refresh: true);
        LocalUser.Current.TileCoin = 51;
        // The coins were set directly, so this message makes the item look again. With 51 coins
        // the tip is shown, with 50 it is not.
        MessageCenter.SendMessage(MessageName.ON_STAR_ADD);
        game.Seconds(2);
        Assert.Equal((true, "51"), (Tip().ActiveSelf, Tip().Find("TipText")!.Get<Label>()!.Text));
        LocalUser.Current.TileCoin = 50;
        MessageCenter.SendMessage(MessageName.ON_STAR_ADD);
        game.Seconds(2);
        Assert.False(Tip().ActiveSelf);

        SceneObject Tip() => game.Find("UIPetTaskItem").Find("Tip")!;
    });
}
