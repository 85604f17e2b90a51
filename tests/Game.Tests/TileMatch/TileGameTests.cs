using Pebblewick.TestHost;
using static Pebblewick.TavroLogic;

namespace Pebblewick.Tests.TileMatch;

/// <summary>The tile game in its windows, with the pet that lives from it.</summary>
public class TileGameTests
{
    static TavroLogic Stage => TavroLogic.Instance!;
    static RunningStage Board => Stage.RunningData.CurrentData;
    static PetManager Pets => PetManager.Instance!;

    static void Enter(TestGame game)
    {
        game.Login(hasOffers: true);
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

    static TilePosition Open(int color = 0) => Board.Places().First(place => Board.IsClickAbleBlock(place) && (color == 0 || Board.GetBlockColor(place) == color));

    static void TakeAll(TestGame game)
    {
        while (TavroLogic.Instance is { IsPlaying: true } && Board.GetBlockCount() > 0)
        {
            int color = Stage.CollectColor.Count > 0 ? Stage.CollectColor[0] : 0;
            Assert.True(Stage.Take(Open(color)));
            game.Frame();
        }
    }

    [Fact]
    public void A_stage_is_won_and_lets_the_pet_grow() => Fresh.Game(static game =>
    {
        Enter(game);
        int coins = LocalUser.Current.TileCoin, stars = LocalUser.Current.Star;
        TakeAll(game);
        game.RunUntil(static () => Windows.IsActive<UIStageFinish>());
        game.Seconds(2);
        Assert.Equal((coins - 9, stars + 3, 2, "10/20"), (LocalUser.Current.TileCoin, LocalUser.Current.Star, Pets.GetPetStageId(), Pets.GetPetProgressText()));
        game.Tap("UIStageFinish/m_buttonBack");
        game.RunUntil(static () => MergeLogic.Instance!.IsPlaying);
        Assert.Null(TavroLogic.Instance);
        Assert.Empty(game.ErrorLines);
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
        TakeAll(game);
        game.RunUntil(static () => Windows.IsActive<UIStageFinish>());

        static string Tiles() => $"{string.Join(' ', Board.Places().Select(static place => $"{place}{Board.GetBlockColor(place)}"))} {string.Join(' ', Stage.CollectColor)} {Stage.CostCoins}";
    });

    [Fact]
    public void Who_leaves_at_once_is_back_on_the_board() => Fresh.Game(static game =>
    {
        Enter(game);
        TileMatchManager.Instance!.OnStagePause();
        game.RunUntil(static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false });
        TileMatchManager.Instance.EnterGame();
        game.RunUntil(static () => TavroLogic.Instance is { IsPlaying: true });
        Assert.True(MergeLogic.Instance!.IsMoving);
        TileMatchManager.Instance.OnStagePause();
        game.RunUntil(static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false });
    });

    [Fact]
    public void Music_ends_at_once_when_it_is_switched_off_in_a_stage() => Fresh.Game(static game =>
    {
        Enter(game);
        game.Tap("UIGameTop/SettingBtn");
        game.Seconds(1);
        game.Tap("UIGameTop/MusicBtn");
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
        game.RunUntil(static () => Stage.IsPlaying);
        Assert.Equal((color, 0, null), (Board.GetBlockColor(first), Stage.CollectColor.Count, Stage.CurrentClickBlock));
        Assert.False(Stage.OnUseBoosters(GameItem.ItemInGame_UnDo));
        Assert.True(Stage.OnUseBoosters(GameItem.ItemInGame_Match3));
        Assert.Equal((6, 0), (Board.GetBlockCount(), Stage.CollectColor.Count));
        Assert.True(Stage.OnUseBoosters(GameItem.ItemInGame_Resort));
        game.Seconds(2);
        Stage.Take(Open());
        game.Seconds(1);
        Assert.True(Stage.OnUseBoosters(GameItem.ItemInGame_Remove3));
        game.Seconds(1);
        Assert.True(Stage.RunningData.HasPassBlock());
        Assert.True(Stage.TakeAside(0));
        game.Seconds(1);
        TakeAll(game);
        game.RunUntil(static () => Windows.IsActive<UIStageFinish>());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Without_coins_no_tile_is_taken() => Fresh.Game(static game =>
    {
        Enter(game);
        LocalUser.Current.TileCoin = 0;
        Assert.False(Stage.Take(Open()));
        game.RunUntil(static () => Windows.IsActive<UINoTileCoin>());
        Assert.Equal((9, 0), (Board.GetBlockCount(), Stage.CollectColor.Count));
    });
}
