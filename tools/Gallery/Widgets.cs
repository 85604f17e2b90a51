/*
 * Takes pictures of widgets inside the running game, then of windows with sample content. Pictures
 * enters the map through Village and puts one example page at a time on the popup node. Begin
 * looks up the name of each cell in s_starts and sets it going, and Watch advances the game and
 * gathers the moments into rows. The starters share the game's Timer, which is cleared before a
 * page is destroyed. All this happens while the caller enumerates.
 */
using System.Numerics;
using System.Text;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using SkiaSharp;

namespace Pebblewick.Gallery;

/// <summary>All widgets at work in the game itself, each with its name, and the windows that every feature uses for its messages.</summary>
static class Widgets
{
    const int Moments = 12;
    /// <summary>
    /// Twelve moments in 3.6 seconds lie .3 apart, so a widget that turns each second is caught
    /// three times or so in each state.
    /// </summary>
    const float Seconds = 3.6f, Settled = .7f;

    /// <summary>What sets a widget in motion, by the name of its cell on the pages of examples.</summary>
    static readonly Dictionary<string, Action<SceneObject>> s_starts = new()
    {
        ["RedDotRemind"] = static cell =>
        {
            var remind = new RedDotRemind();
            // The listener is there before the first point, so that it can hear of each one added
            // below.
            remind.AddListener(count => Words(cell, $"{count}"), "Cards");
            remind.AddPoint("Cards", "Harbour");
            // Every acts at once, so Garden gets its first point right after Harbour and another
            // each half second.
            Every(.5f, () => remind.AddPoint("Cards", "Garden"));
        },
        ["GameRedDotSystem"] = static cell =>
        {
            RedDotSystem dots = new GameRedDotSystem().newItemRedDot;
            // The callback sits on NewItem while the numbers go to two nodes under it, so the cell
            // shows what the parent makes of them.
            dots.SetRedPointNodeCallBack("NewItem", root => Words(cell, $"{root.pointNum}"));
            dots.SetInvoke("NewItem.Box", 2);
            dots.SetInvoke("NewItem.Role", 3);
        },
        ["GreyImageGroup"] = On<GreyImageGroup>(static (group, isFirst) => (isFirst ? (Action)group.ChangeToGrey : group.ChangeToWhite)()),
        ["GreyAndShadowImageGroup"] = On<GreyAndShadowImageGroup>(static (group, isFirst) => (isFirst ? (Action)group.ChangeToShadow : group.ChangeToGrey)()),
        ["GreySpriteGroup"] = On<GreySpriteGroup>(static (group, isFirst) => (isFirst ? (Action)group.ChangeToGrey : group.ChangeToWhite)()),
        ["SpriteColorGroup"] = On<SpriteColorGroup>(static (group, isFirst) => group.SetColor(isFirst ? Color.Parse("7FE0FF") : Color.White)),
        ["SpriteMaterialSwitch"] = On<SpriteMaterialSwitch>(static (sprite, isFirst) => sprite.Enabled = !isFirst),
        ["FramedImage"] = static cell =>
        {
            FramedImage frames = cell.Find<FramedImage>()!;
            frames.Init("meadow_", 9, .25f, loop: true);
            frames.Play();
        },
        ["RenderTex"] = static cell =>
        {
            var photographer = new SceneObject("Photographer", active: false);
            // The second camera stands where the map's camera does and draws the same layers, but
            // half the orthographic size shows half the height, so the map looks twice as near.
            Camera map = Camera.ThatDraws(Layers.Map)!, camera = photographer.Add<Camera>();
            (photographer.Transform.Position, camera.Mask, camera.OrthographicSize) = (map.Transform.Position, map.Mask, map.OrthographicSize / 2);
            RenderTex photo = photographer.Add<RenderTex>();
            // The photo is read only inside the callback, since photo.screen need not be there yet
            // when Clip returns.
            photo.Clip(300, 300, () => cell.Find<RawImage>()!.Texture = Texture.Decode("photo", photo.screen!.ToPng()));
        },
        ["DiscountGroup"] = static cell =>
        {
            DiscountGroup price = cell.Get<DiscountGroup>()!;
            (price.textNormal, price.textDiscount) = (cell.Find("Normal")!.Find<Label>(), cell.Find("Discount")!.Find<Label>());
            // Both labels are assigned before this call, which brings the two prices meant for
            // them.
            price.SetData("80", "40");
        },
        ["GrowAnimSelector"] = static cell => Every(1.5f, () => cell.Find<GrowAnimSelector>()!.Play()),
        ["UIRewardItemModule"] = static cell => cell.Find<UIRewardItemModule>()!.Refresh(new MergeReward { type = MergeReward.RewardType.Diamond, count = 25 }),
        ["UIButtonTool"] = static cell =>
        {
            UIButtonTool button = cell.Get<UIButtonTool>()!;
            Words(cell, "Press");
            button.SetOnPointerDown(() => Words(cell, "Down"));
            button.SetOnPointerUp(() => Words(cell, "Up"));
        },
        ["MutualExclusionObject"] = On<MutualExclusionObject>(static (pair, isFirst) => pair.ObjectVariable!.SetActive(!isFirst)),
        ["AnimationSpeed"] = static cell => Every(2, () => cell.Find<AnimationSpeed>()!.SetDuration(2).Play()),
        ["AnimSyncPlayTime"] = static cell => Timer.AddDelayFunc(.7f, () => cell.Find("Late")!.SetActive(true)),
        ["TaskRoleAnim"] = On<TaskRoleAnim>(static (role, isFirst) => role.PlayAnim(isFirst ? role.canCollect : role.idle)),
        ["TaskRoleAnim_SkeletonGraphic"] = On<TaskRoleAnim>(static (role, isFirst) => role.PlayAnim(isFirst ? role.canCollect : role.idle)),
        ["AutoHideObject"] = On<AutoHideObject>(static (_, isFirst) =>
            (isFirst ? (Action<AutoHideManager.Condition>)AutoHideManager.BeginCondition : AutoHideManager.EndCondition)(AutoHideManager.Condition.PopWindow)),
        ["AutoSortZOrder"] = static cell => cell.Find<AutoSortZOrder>()!.SetOrder(0),
        ["CloudAnimController"] = static cell => Timer.AddDelayFunc(Seconds - .05f, () => cell.Find<CloudAnimController>()!.Play()),
        ["UISubMapModule"] = static cell => cell.Find<UISubMapModule>()!.PlayShow(),
        ["UIEffectModule"] = Shows,
        ["BuildingEffectModule"] = Shows,
        ["UIHudDotModule"] = Shows,
        ["MapEffectLoadModule"] = static cell =>
        {
            SceneObject.FindActive("WaterEffectRoot")?.SetActive(false);   // else it would go to the map
            Shows(cell);
            cell.Find<MapEffectLoadModule>()!.SetPosition();
            // The layer comes last, so that it also reaches whatever the steps above have put
            // under the cell.
            cell.SetLayerDeep(cell.Layer);
        },

        ["Typewriter"] = static cell => cell.Find<Typewriter>()!.OutputText("Somebody has left a basket at the pier."),
        ["LumameshWriterEffect"] = static cell =>
        {
            Words(cell, "A <color=#E0533D>red</color> boat comes round the lighthouse.");
            cell.Find<LumameshWriterEffect>()!.StartEffect();
        },
        ["NumberEffect"] = static cell => cell.Find<Label>()!.DONumber(2500, 2),
        ["CountdownEffect"] = static cell =>
        {
            var countdown = new CountdownEffect();
            countdown.Play(3600, 0, 2);
            // Nothing else here moves the countdown on: each call updates it first and then writes
            // the new text. The answer turns true once it has stopped playing.
            Timer.AddIntervalFunc(() =>
            {
                countdown.Update();
                Words(cell, countdown.GetCountdownStr());
                return !countdown.IsPlaying;
            });
        },
        ["StringHelper"] = static cell => Words(cell, string.Join("\n",
            StringHelper.GetTimeCountDownHideSescondString(new(50, 0, 0)), StringHelper.GetTimeCountDownString(5025, hours: true), StringHelper.GetChineseNumber(365))),
        ["NumberDrawer"] = static cell =>
        {
            // The drawer needs pictures of digits, so their bundle has to be open before a number
            // is set.
            OpenDigits();
            cell.Find<NumberDrawer>()!.SetSpaceNumber(7, 240, 1);
        },
        ["EGUIUseChildHeight"] = static cell => Tween.Value(40f, 110, .8f, height => cell.Find("Inner")!.Rect.Height = height).Loops(-1, yoyo: true).Play(),
        ["SplitSlider"] = static cell => cell.Find<SplitBar>()!.SetSlider(5, 3),
        ["SplitSliderSpriteRender"] = static cell => cell.Find<SplitBar>()!.SetSlider(5, 3),
        ["LayoutContainerLine"] = static cell =>
        {
            var line = new LayoutContainerLine(cell.Find("Line")!.Rect, LayoutContainerLine.Axis.Horizontal, 10, 10, fitterSize: true);
            line.Refresh();
            // Turns acts at once, so the first child is hidden right after the plain Refresh and
            // comes back a second later. The line is refreshed after each change, because its
            // children no longer fill the same length.
            Turns(isFirst =>
            {
                cell.Find("Line")!.Transform[0].Object.SetActive(!isFirst);
                line.Refresh(.3f);
            });
        },
        ["LoopListDragLocker"] = static cell =>
        {
            LoopList list = cell.Find<LoopList>()!;
            // Show is set before Fill, so that the entries can be written as soon as there are
            // any. The index counts from zero: entry 0 reads 1, the last of the twenty reads 20.
            list.Show = static (entry, index) => Words(entry, $"{index + 1}");
            list.Fill(20);
        },
        ["PageView"] = static view => Every(1.2f, () => view.Find<PageView>()!.pageTo((view.Find<PageView>()!.curIndex + 1) % 5)),
        ["PageSelector"] = static bar => Every(1.2f, () => bar.Get<PageSelector>()!.CanClickBtn((bar.Get<PageSelector>()!.curIndex + 1) % 5)),
    };

    /// <summary>Each with what it shows.</summary>
    static readonly (string Name, Action Open)[] s_windows =
    [
        ("UIMessageBox", static () => Windows.Get<UIMessageBox>().SetTitle("").SetTips("Do you want to leave the harbour?")
            .SetLeftButton(null).SetRightButton(null).SetWaitDuration(3).ShowMessage()),
        ("UIMessageBox without buttons", static () => Windows.Get<UIMessageBox>().SetTips("The tide brings your village back.").SetNoButton().ShowMessage()),
        ("UISecondConfirmation", static () => Windows.Get<UISecondConfirmation>().PopConfirm("flower_9", static () => { })),
        ("UIGameNotice", static () => Windows.Pop<UIGameNotice>(static window => window.SetData("The lighthouse is closed tonight.", null))),
        ("UIGameTips", static () => Windows.Get<UIGameTips>().ShowTextTips("The basket is full.")),
        ("UIGameTips for boosters", static () => Windows.Get<UIGameTips>().ShowBoosterTips(true)),
    ];

    /// <summary>
    /// Nothing runs until the first picture is asked for. The game stays open between pictures and
    /// is disposed of when the enumeration ends or the caller leaves its loop early. The pictures
    /// themselves are the caller's.
    /// </summary>
    public static IEnumerable<(string, SKImage)> Pictures(IEnumerable<Template> examples, int width, int height)
    {
        using Snapshot look = Village.Enter(width, height, tutorial: false);
        foreach (Template page in examples.Where(static example => example.Name.StartsWith("Widget", StringComparison.Ordinal)))
        {
            SceneObject shown = page.Create(GlobalVars.uiPopUpRenderNode!.Transform);
            // The page takes the layer of the node on which it hangs, with all its children, so
            // that it is drawn along with the popups.
            shown.SetLayerDeep(GlobalVars.uiPopUpRenderNode.Layer);
            // Gives the new page a few frames before the starters look into it. This time is not
            // part of the 3.6 seconds that Watch shows.
            look.Run(.1f);
            List<SceneObject> cells = Begin(shown);
            yield return ($"{page.Name}-moves", Watch(look, cells));
            // Watch has already run the page to its end, so this shows the state after the last
            // moment, not the beginning.
            yield return (page.Name, look.Screen());
            // Every and Turns queue themselves again without end, and their actions hold cells of
            // this page. Left on the timer, they would go on to act on destroyed objects while the
            // next page is shown.
            Timer.ClearDelayTask();
            shown.Destroy();
        }
        // From here on only the finished state of a window matters, so frames are drawn just
        // before a picture is taken and not while windows open or close.
        look.Host.FramesPerDrawing = int.MaxValue;
        foreach ((string name, Action open) in s_windows)
        {
            open();
            look.Run(Settled);
            look.Host.FramesPerDrawing = 1;
            // The screen would still hold an older frame without this: drawing has just been
            // switched on, and a short run has to follow for the open window to get into the
            // pixels.
            look.Run(.03f);
            yield return (name, look.Screen());
            look.Host.FramesPerDrawing = int.MaxValue;
            UIWindowManager.Instance!.ClosePop();
            Windows.Hide<UIMessageBox>();
            // Waits .7 times 4, or 2.8 seconds, so that the closed window has time to leave before
            // the next one opens and doesn't show up in its picture.
            look.Run(Settled * 4);
        }
    }

    /// <summary>A row for each widget, from its first moment to its last.</summary>
    static SKImage Watch(Snapshot look, List<SceneObject> cells)
    {
        const int side = 160;
        // One column for each moment and one row for each cell: with 5 cells this is 1920 by 800.
        // The list must not be empty, or the surface would have no height.
        using var surface = SKSurface.Create(new SKImageInfo(side * Moments, side * cells.Count));
        for (int i = 0; i < Moments; i++)
        {
            look.Run(Seconds / Moments);
            using SKImage screen = look.Screen();
            for (int row = 0; row < cells.Count; row++)
            {
                // The corners are worked out anew at each moment, so a cell that moves or changes
                // its size is still cut where it stands.
                RectTransform cell = cells[row].Rect;
                Vector3 from = OnScreen(cell, cell.Rect.Min), to = OnScreen(cell, cell.Rect.Max);
                // The longer side fills the 160 and the other keeps its proportion: a cell of 320
                // by 200 is scaled by .5 to 160 by 100.
                float scale = side / Math.Max(to.X - from.X, to.Y - from.Y);
                // Points on the screen count from the bottom, rows of the image from the top. On a
                // screen 2400 high, a cell from 300 to 500 is cut from row 1900 to row 2100.
                surface.Canvas.DrawImage(screen, new SKRect(from.X, screen.Height - to.Y, to.X, screen.Height - from.Y),
                    SKRect.Create(i * side, row * side, (to.X - from.X) * scale, (to.Y - from.Y) * scale), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            }
        }
        return surface.Snapshot();
    }

    /// <summary>
    /// Leads from the cell's own space through the world to the screen of the UI camera, so scaling
    /// and position of all its parents are taken in.
    /// </summary>
    static Vector3 OnScreen(Transform cell, Vector2 point) => GlobalVars.cameraUI!.WorldToScreen(cell.ToWorld(new(point, 0)));

    /// <summary>Sets all in motion, and answers their cells.</summary>
    static List<SceneObject> Begin(SceneObject page)
    {
        List<SceneObject> examples = [];
        foreach (Transform parent in (ReadOnlySpan<Transform>)[page.Transform, page.Find("Cells")!.Transform])
        {
            for (int i = 0; i < parent.Count; i++)
                examples.Add(parent[i].Object);
        }
        // The examples inside Cells are collected already, so their parent would only be a row of
        // its own. What is left keeps its order, which is also the order of the rows in Watch.
        examples.RemoveAll(static example => example.Name is "Land" or "Cells");
        foreach (SceneObject example in examples)
        {
            // A cell whose name has no starter is left as it is, but still gets its label and its
            // row.
            s_starts.GetValueOrDefault(example.Name)?.Invoke(example);
            WriteName(example);
        }
        return examples;
    }

    static void WriteName(SceneObject example)
    {
        // Anchored along the lower edge of the cell with the pivot at its own top, the name hangs
        // just below. The width is that of the cell plus 10, so a cell of 200 gets 210. Long names
        // don't wrap but shrink from 34 down to 12.
        var name = new SceneObject("Name", example.Transform, rect: true) { Layer = example.Layer };
        (name.Rect.AnchorMin, name.Rect.AnchorMax, name.Rect.Pivot) = (default, new(1, 0), new(.5f, 1));
        (name.Rect.SizeDelta, name.Rect.AnchoredPosition) = (new(10, 50), default);
        Label label = name.Add<Label>();
        (label.Text, label.Size, label.Fit, label.MinSize, label.Wrap, label.Style) = (example.Name, 34, true, 12, false, Assets.Find<TextStyle>("text_white"));
    }

    /// <summary>
    /// The cell must hold a Label, and the first one that Find meets is written.
    /// </summary>
    static void Words(SceneObject cell, string text) => cell.Find<Label>()!.Text = text;
    static void Shows(SceneObject cell) => cell.Find("Effect")!.SetActive(true);

    /// <summary>A widget that is one second so, and one second so.</summary>
    static Action<SceneObject> On<T>(Action<T, bool> turn) where T : class => cell => Turns(isFirst => turn(cell.Find<T>()!, isFirst));

    /// <summary>
    /// Acts now and then after each delay: with .5 that is at 0, .5, 1 and so on. Each act queues
    /// just the next one, so clearing the timer ends the chain.
    /// </summary>
    static void Every(float seconds, Action act)
    {
        act();
        Timer.AddDelayFunc(seconds, () => Every(seconds, act));
    }

    /// <summary>
    /// Calls with true at 0 seconds, false at 1, true at 2. The state travels in the argument, so
    /// several widgets can turn side by side without sharing anything.
    /// </summary>
    static void Turns(Action<bool> turn, bool isFirst = true)
    {
        turn(isFirst);
        Timer.AddDelayFunc(1, () => Turns(turn, !isFirst));
    }

    /// <summary>The game has no digits as pictures so far.</summary>
    static void OpenDigits()
    {
        const int width = 44, height = 60;
        using var surface = SKSurface.Create(new SKImageInfo(width * 10, height));
        using var font = new SKFont(SKTypeface.Default, height);
        using var ink = new SKPaint { IsAntialias = true, Color = new SKColor(0xFF8A3B1E) };
        List<AtlasFile.Entry> sprites = [];
        for (int digit = 0; digit < 10; digit++)
        {
            // The text is centred in its cell: digit 3 is drawn around 154, the middle of 132 to
            // 176. The baseline lies 8 above the lower edge.
            surface.Canvas.DrawText($"{digit}", (digit + .5f) * width, height - 8, SKTextAlign.Center, font, ink);
            // Nothing is trimmed here, so the drawn part and the full size are both the whole cell
            // of 44 by 60 on page 0.
            sprites.Add(new($"Digit{digit}", 0, digit * width, 0, new(0, 0, width, height), new(width, height), default));
        }
        using SKData png = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
        var atlas = new AtlasFile([new("digits.png", width * 10, height)], sprites);
        // The bundle is built and opened in memory. The atlas refers to its page by path, so the
        // picture must go into the archive under the same name, digits.png.
        byte[] files = BundleArchive.Write([("digits.png", png.ToArray()), ("digits.atlas", Encoding.UTF8.GetBytes(atlas.Write()))]);
        AssetBundle.Open("digits", new("digits", files)).Load<SpriteAtlas>("digits.atlas");
    }
}
