/*
 * Plays a catch above the board, from the throw to the reward. PlayCatch runs a scene and opens
 * UICollectItemGenerate; when that closes, ShowResult either shows waiting rewards or flies the
 * icon to its cell, and End then flies a star if the catch brought a gain. The steps are chained
 * by callbacks, so a step that is skipped must still call the next one. An unseen menu goes the
 * same way without the flights. Touches are locked while things move, and released before a window
 * opens.
 */
using static Pebblewick.LittleGameCtrl_CollectItem;

namespace Pebblewick;

/// <summary>All that one can catch, above the board of such a game, and who catches it.</summary>
public sealed class UICollectItemMenu : LittleGameLevelsMenu
{
    const float BarSeconds = .5f;

    /// <summary>Seconds until something that was caught breaks through.</summary>
    const float BreakSeconds = 1.1f;

    /// <summary>The rarity of the rarest things, for which more is shown.</summary>
    const int GreatRarity = 4;

    static LittleGameCtrl_CollectItem? Catches => Game as LittleGameCtrl_CollectItem;

    public sealed class Menu : LittleGameLevelsContent
    {
        /// <summary>
        /// The number of a scene is its index into the clips: GreatCatch is 2 and plays the third
        /// one. A new scene needs its clip at the same place.
        /// </summary>
        enum Scene { Throw, Catch, GreatCatch, End }

        /// <summary>Its clips are the scenes, in their order. Between them the default goes on.</summary>
        [Child("GenerateBoard")] readonly ClipPlayer m_generateBoard = null!;

        [Child("GeneratePoint")] readonly SceneObject m_generatePoint = null!;
        [Child("GenerateItem")] readonly Image m_generateItem = null!;
        /// <summary>
        /// May be missing in a layout, like the beam below; the code that uses them checks for
        /// null.
        /// </summary>
        [Child("GenerateShade")] readonly Image? m_generateShade = null;
        [Child("GenerateBeam")] readonly RectTransform? m_generateBeam = null;
        [Child] readonly Label m_textCatchWeight = null!;
        [Child("CollectListView")] readonly ScrollView m_collectListView = null!;
        /// <summary>
        /// Cells go by index: Refresh fills them in the order of GetCollectables, CellOf finds them
        /// by the order of Things. Both lists must keep the same order.
        /// </summary>
        [Child("CollectCell_{1..10}")] readonly Cell[] m_collectItems = null!;

        /// <summary>The line goes on to the edge of the window, however wide it is.</summary>
        protected override void OnCreate()
        {
            base.OnCreate();
            RectTransform line = m_collectListView.Object.Rect;
            // Taken before the anchors change, since the new size and place follow from it. For a
            // line anchored at the left with its pivot in the middle, X 300 and width 400 give a
            // left edge of 100. The size delta becomes -100 and X becomes 50, so in a parent 1000
            // wide the line runs from 100 to 1000.
            float left = line.AnchoredPosition.X - line.Size.X / 2;
            (line.AnchorMax, line.SizeDelta) = (line.AnchorMax with { X = 1 }, line.SizeDelta with { X = -left });
            line.AnchoredPosition = line.AnchoredPosition with { X = left / 2 };
        }

        public override void Refresh(LittleGameCtrl game)
        {
            base.Refresh(game);
            IReadOnlyList<LittleGameCtrl.Collectable> all = game.GetCollectables();
            for (int i = 0; i < m_collectItems.Length; i++)
            {
                m_collectItems[i].SetActive(i < all.Count);
                if (i < all.Count)
                    m_collectItems[i].Refresh(all[i]);
            }
        }

        /// <summary>Brings the cell of a thing into sight.</summary>
        public Cell CellOf(int itemId)
        {
            // The thing must be one of the game's, as an index of -1 has no cell.
            int index = Catches!.Things.FindIndex(thing => thing.itemId == itemId);
            // A share from 0 to 1: with ten cells, index 0 gives 0, index 3 gives a third and
            // index 9 gives 1. Scrolling shifts the cells, so ask for a cell's place only after
            // this call.
            m_collectListView.Position = new(index / (m_collectItems.Length - 1f), 0);
            return m_collectItems[index];
        }

        /// <summary>Something small comes up.</summary>
        /// <returns>Where.</returns>
        public Vector3 PlayThrow()
        {
            Play(Scene.Throw, Rest);
            return m_generatePoint.Transform.Position;
        }

        public void PlayCatch(CollectData data, Action onComplete)
        {
            string icon = LittleGameTheme.GetLargeIcon(data.ItemId);
            m_generateItem.SetSprite(icon);
            m_generateShade?.SetSprite(icon);
            m_textCatchWeight.Text = TextOfWeight(data);
            // Done before the scene starts, and it scrolls the list too, so that the cell is in
            // sight when the beam points at it.
            PointBeam(CellOf(data.ItemId));
            Play(data.Rarity >= GreatRarity ? Scene.GreatCatch : Scene.Catch, () =>
            {
                // The menu may be gone when the clip ends. The callback below runs all the same,
                // because PlayCatch of the window releases its lock there.
                if (m_generateItem.Alive())
                    m_generateItem.SetActive(false);   // it is on its card now
                onComplete();
            });
        }

        /// <summary>Shows where the thing will go.</summary>
        void PointBeam(Cell cell)
        {
            if (m_generateBeam == null)
                return;
            // The way is measured in the space of the beam's parent, where its position and angle
            // are set as well.
            Vector3 way = m_generateBeam.Parent!.ToLocal(cell.IconPlace) - m_generateBeam.LocalPosition;
            // Atan2 with X first measures from straight up, clockwise, while a turn about Z goes
            // the other way, hence the minus. A way of (100, 0) gives -90, so a beam that stands
            // upright at 0 points right; (100, 100) gives -45 and a height of about 141.
            m_generateBeam.LocalAngles = new(0, 0, -MathF.Atan2(way.X, way.Y) * 180 / MathF.PI);
            m_generateBeam.Height = way.Length();
        }

        public void EndCatch() => Play(Scene.End, Rest);

        void Play(Scene scene, Action onComplete)
        {
            m_generateBoard.Stop();
            m_generateBoard.Play(m_generateBoard.Clips[(int)scene].Name, onComplete);
        }

        /// <summary>Goes back to the default, unless the next scene has begun.</summary>
        void Rest()
        {
            // Both checks are needed as this runs from a callback: the board may be gone, or a
            // catch may already play on it.
            if (m_generateBoard.Alive() && !m_generateBoard.IsPlaying())
                m_generateBoard.Play();
        }
    }

    /// <summary>A thing on the line, with its way to the next star.</summary>
    public sealed class Cell : CollectableCell
    {
        [Child("m_panelProgress")] readonly SceneObject m_panel = null!;
        [Child("m_imageStarProgress")] readonly Image m_progress = null!;
        [Child] readonly Label m_textStarProgress = null!;

        /// <summary>
        /// Progress is shown just for things that have a state and can still gain a star. The
        /// panel's own state then tells that the state is not null.
        /// </summary>
        public void Refresh(LittleGameCtrl.Collectable item)
        {
            Show(item);
            LittleGameArchive_CollectItem.CollectState? state = Catches?.GetCollectState(item.ItemId);
            m_panel.SetActive(state != null && state.star < Catches!.MaxStar);
            if (m_panel.ActiveSelf)
                ShowProgress(state!.count, Catches!.GetStarCount(state.star));
        }

        /// <summary>
        /// The cast keeps the fraction: 2 of 5 fills 0.4 of the bar, where whole numbers would give
        /// 0.
        /// </summary>
        void ShowProgress(int count, int needed) => (m_progress.FillAmount, m_textStarProgress.Text) = (count / (float)needed, $"{count}/{needed}");

        /// <summary>Takes in what was caught: it has colours from now on, and comes nearer to the next star.</summary>
        public void PlayDataChange(int itemId, Action onComplete)
        {
            // The state already counts the new catch, so it must exist here.
            LittleGameArchive_CollectItem.CollectState state = Catches!.GetCollectState(itemId)!;
            Object.Get<ClipPlayer>()?.Play("Ani_CollectIcon_Fish");
            // The first catch gives the first star with nothing counted towards the next, so there
            // is no bar to move.
            if (state is { star: 1, count: 0 })
            {
                onComplete();
                return;
            }
            // A count of 0 means that this catch has just filled the bar and raised the star. The
            // bar then runs to the full amount of the star before: if star 1 needs 5, a state of
            // star 2 and count 0 shows 5/5. With star 1 and count 2 it shows 2/5. End draws the
            // cell anew afterwards.
            int needed = Catches.GetStarCount(state.count > 0 ? state.star : state.star - 1), count = state.count > 0 ? state.count : needed;
            m_textStarProgress.Text = $"{count}/{needed}";
            Tween.To(m_progress, static bar => bar.FillAmount, static (bar, share) => bar.FillAmount = share, count / (float)needed, BarSeconds).OnComplete(onComplete).Play();
        }
    }

    protected override LittleGameMenuContent MakeContent(SceneObject content) => MakePart<Menu>(content);

    /// <summary>
    /// The pattern comes from a text key with the name of the running game in it, so there must be
    /// a game. The card of UICollectItemGenerate uses it too.
    /// </summary>
    public static string TextOfWeight(CollectData data) =>
        string.Format(LocalizationManager.GetLocalizationStr($"UI_{Game!.Name}_Weight"), LocalizationManager.GetDecimal(data.Weight));

    /// <inheritdoc cref="LittleGameCtrl.Throw"/>
    public Vector3? Throw() => IsSeen ? ((Menu)Content!).PlayThrow() : null;

    /// <summary>Shows how something is caught, and then what it has brought.</summary>
    public void PlayCatch(CollectData data, Action onComplete)
    {
        if (!IsSeen)
        {
            // The empty place is not used, since ShowResult finds the menu unseen as well and
            // skips the flight.
            ShowResult(data, default, onComplete);
            return;
        }
        Action unlock = LockAll();
        transform.SetAsLast();   // also over the bar below the board
        GameAudioManager.PlaySound(Game!.Theme.GetCatchSound());
        Timer.AddDelayFunc(BreakSeconds, static () => Vibration.Play(Haptic.Heavy));
        ((Menu)Content!).PlayCatch(data, () =>
        {
            // Released before the card opens, because the player must be able to tap it.
            unlock();
            Windows.Pop<UICollectItemGenerate>(window => window.SetData(data, from =>
            {
                // The menu may have lost its content while the card was open; ShowResult checks
                // again for itself.
                if (Content is Menu menu)
                    menu.EndCatch();
                ShowResult(data, from, onComplete);
            }));
        });
    }

    /// <summary>Takes no touches until what is returned is called.</summary>
    static Action LockAll()
    {
        // Two locks, one on the board and one on the events of the windows. Whoever calls this
        // must run the returned action on every path, or touches stay blocked.
        Action unlock = LittleMergeLogic.Instance!.LockTouch();
        UIWindowManager.SetLockAllEvent(true);
        return () =>
        {
            UIWindowManager.SetLockAllEvent(false);
            unlock();
        };
    }

    /// <param name="from">Where the player has just seen it.</param>
    void ShowResult(CollectData data, Vector3 from, Action onComplete)
    {
        // A catch with energy moves no cell and flies no star: waiting rewards are shown first,
        // and without them the chain ends at once.
        if (data.Energy > 0)
        {
            if (GameRewardManager.Instance is { HasReward: true } rewards)
                rewards.OnAllComplete(onComplete).Show(UIWindowManager.WindowMode.Pop);
            else
                onComplete();
            return;
        }
        if (!IsSeen)
        {
            // Nothing was locked on this path, so there is nothing to release.
            End(data, static () => { }, onComplete);
            return;
        }
        Action unlock = LockAll();
        Cell cell = ((Menu)Content!).CellOf(data.ItemId);
        GameAudioManager.PlaySound("sound_card_fly");
        // The lock is handed on to End, which knows whether a window follows and when to release
        // it.
        Fly("CollectIcon_Fly", "Effect_Fish_IconFly", LittleGameTheme.GetLargeIcon(data.ItemId), from, cell.IconPlace, () => cell.PlayDataChange(data.ItemId, () => End(data, unlock, onComplete)));
    }

    /// <summary>Flies a picture with a trail.</summary>
    static void Fly(string preset, string template, string icon, Vector3 from, Vector3 to, Action onComplete)
    {
        // Without the template the flight is left out, but the callback must still run, since it
        // carries the release of the lock.
        if (SceneObjectPool.Current.CreateTemplate(template, null, SceneObjectPool.CacheLevel.NoRelease, logError: true) is not { } flying)
        {
            onComplete();
            return;
        }
        flying.Find<SpriteRenderer>()!.SetSprite(icon);
        AgileManager.Mode1(preset).Object(flying).MoveFromTo(from, to).OnAllComplete(onComplete).Play();
    }

    /// <summary>Flies a new star to the levels.</summary>
    /// <param name="unlock">Called before a window opens.</param>
    void End(CollectData data, Action unlock, Action onComplete)
    {
        Catches?.CheckFinish();
        // No gain means no new star to fly, so drawing the menu anew is enough.
        if (data.Gain is not { } gain)
        {
            Refresh();
            unlock();
            onComplete();
            return;
        }
        if (!IsSeen || Catches is not { } catches)
        {
            unlock();
            PlayGain(gain, onComplete);
            return;
        }
        var menu = (Menu)Content!;
        Cell cell = menu.CellOf(data.ItemId);
        // Just this cell is brought up to date before the star leaves it; the whole menu waits
        // until the rewards have been seen.
        cell.Refresh(catches.GetCollectables()[catches.Things.FindIndex(thing => thing.itemId == data.ItemId)]);
        Fly("CollectStarFly", "Effect_Fish_StarFly", "ball_star", cell.StarPlace(catches.GetCollectState(data.ItemId)!.star), menu.Star.Position, () =>
        {
            EffectManager.Instance!.CreateEffect<ParticleEffect>("UIEffect_Fish_Schedule_Star").SetTarget(menu.Star, asChild: true).SetScale(new(100, 100, 1)).Play();
            GameAudioManager.PlaySound("sound_starhit");
            menu.ShowLevel(catches);
            // Box 0 means that the level goes on, and the bar moves by the gain. Otherwise a level
            // is complete, and the bar fills up to the experience of that last level.
            if (gain.BoxId == 0)
                menu.MoveBar(gain, ShowRewards);
            else
                menu.FillBar(catches.GetLastLevelExp(), ShowRewards);
        });

        void ShowRewards()
        {
            // Must come before Reveal, whose windows need touches. The menu is drawn anew and the
            // caller told only after it.
            unlock();
            Reveal(gain, () =>
            {
                Refresh();
                onComplete();
            });
        }
    }
}
