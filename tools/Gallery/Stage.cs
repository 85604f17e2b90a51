using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using SkiaSharp;

namespace Pebblewick.Gallery;

/// <summary>A hidden window that shows one template at a time, with all bundles open.</summary>
sealed class Stage : IDisposable
{
    const int Width = 1080, Height = 2400;

    /// <summary>Room around a template that is smaller than the screen.</summary>
    const int Around = 50;

    static readonly Color s_background = Color.Parse("EAD3A4");

    readonly Snapshot m_look = new(Width, Height);
    readonly SceneObject m_canvas;

    /// <summary>Dims the right half for effects, as a window does: they must be seen on both.</summary>
    readonly SceneObject m_dimmed;

    /// <summary>Parts stand here, as if in a window.</summary>
    readonly SceneObject m_frame;

    readonly List<BundleArchive> m_archives = [];
    readonly List<AssetBundle> m_bundles = [];

    public Stage()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Background = s_background;
        m_canvas = new SceneObject("Canvas", rect: true);
        m_canvas.Add<Canvas>();
        m_canvas.Add<CanvasScaler>();
        m_dimmed = new SceneObject("Dimmed", m_canvas.Transform, rect: true, active: false);
        (m_dimmed.Rect.AnchorMin, m_dimmed.Rect.AnchorMax, m_dimmed.Rect.SizeDelta) = (new(.5f, 0), Vector2.One, default);
        Image dim = m_dimmed.Add<Image>();
        (dim.Sprite, dim.Color) = (Sprite.Named("blank"), new(.08f, .06f, .1f, .75f));
        m_frame = new SceneObject("Frame", m_canvas.Transform, rect: true);
        m_frame.Rect.Size = new(800, 520);

        IFiles package = m_look.Host.Platform.Package;
        foreach (string file in package.List("bundles"))
        {
            string name = file["bundles/".Length..];
            var archive = new BundleArchive(name, package.Read(file));
            m_archives.Add(archive);
            var bundle = AssetBundle.Open(name, archive);
            m_bundles.Add(bundle);
            foreach (string path in bundle.Paths.Where(AtlasFile.IsWhole))
                bundle.Load<SpriteAtlas>(path);
        }
        Wait(DataSetting.RuntimeThreadLoad<FontStyleConfig>(awaitComplete: true));
        Speak(GameLanguage.English);
    }

    public IReadOnlyList<BundleArchive> Archives => m_archives;

    /// <summary>All templates of the content, by bundle.</summary>
    public IEnumerable<Template> Templates => m_bundles
        .SelectMany(bundle => bundle.Paths.Where(path => path.EndsWith(".xml", StringComparison.Ordinal)).Select(path => bundle.Load<Template>(path)!));

    /// <summary>The names of all presets.</summary>
    public static IEnumerable<string> Presets => Table<Agile>("Agile").Select(static preset => preset.Name);

    /// <summary>Sets the language of what is shown from now on.</summary>
    public void Speak(GameLanguage language)
    {
        LocalizationManager.curLanguage = language;
        Wait(LocalizationManager.Load());
    }

    void Wait(Task loading)
    {
        while (!loading.IsCompleted)
            m_look.Run(seconds: .02f);
        loading.GetAwaiter().GetResult();
    }

    /// <summary>Shows a template for a moment and answers what of the screen it takes; null when nothing is seen.</summary>
    public SKImage? Take(Template template)
    {
        SceneObject shown = template.Create(template.IsPart ? m_frame.Transform : m_canvas.Transform);
        bool isEffect = shown.Find<Graphic>() == null;
        m_dimmed.SetActive(isEffect);
        if (template.IsPart || isEffect)
            FillBlanks(shown, template.Name);
        if (shown.Transform is not RectTransform && !template.IsPart)
            shown.Transform.LocalScale = new(SpriteRenderer.PixelsPerUnit);
        SKImage? picture = isEffect ? Strip.OfEffect(m_look, shown).Draw() : Still(shown);
        shown.Destroy();
        m_look.Run(seconds: .05f);
        return picture;
    }

    /// <summary>Plays a preset: those of windows on one, others on a gem.</summary>
    public SKImage? Play(string preset)
    {
        Wait(AgileDB.Load());
        if (AgileDB.Instance!.GetAgile(preset) is not { } agile)
            return null;
        m_dimmed.SetActive(false);
        SceneObject subject = Table<UIWindowSchema>("WindowSchema").Exists(window => window.Show == preset || window.Hide == preset || window.Idle == preset)
            ? Assets.Find<Template>("UIMessageBox")!.Create(m_canvas.Transform)
            : Gem();
        SKImage? picture = Strip.OfPreset(m_look, subject, agile).Draw();
        subject.Destroy();
        return picture;
    }

    SceneObject Gem()
    {
        var gem = new SceneObject("Gem", m_canvas.Transform, rect: true);
        gem.Rect.Size = new(220);
        gem.Add<Image>().Sprite = Sprite.Named("s_showdiamond");
        return gem;
    }

    static List<T> Table<T>(string name) => EngineJson.Read<JsonTemplate<T>>(Assets.Find<TextAsset>(name)!.Bytes)!.values;

    SKImage? Still(SceneObject shown)
    {
        m_look.Run(seconds: .3f);
        using SKImage screen = m_look.Screen();
        SKRectI taken = Taken(shown);
        return taken.IsEmpty ? null : screen.Subset(taken);
    }

    /// <summary>Parts and effects get their texts and pictures from what uses them. Alone they show their name and a gem.</summary>
    static void FillBlanks(SceneObject shown, string name)
    {
        var gem = Sprite.Named("s_showdiamond");
        List<Drawable> drawables = [];
        shown.All(drawables);
        foreach (Drawable drawable in drawables)
        {
            if (drawable is Label { Text: "" } label)
                label.Text = name;
            else if (drawable is Image { Sprite: null } image)
                image.Sprite = gem;
            else if (drawable is SpriteRenderer { Sprite: null } renderer)
                renderer.Sprite = gem;
        }
    }

    /// <summary>The part of the screen on which an object is seen now.</summary>
    public static SKRectI Taken(SceneObject shown)
    {
        List<Drawable> seen = [];
        shown.All(seen, inactive: false);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (Drawable drawable in seen)
        {
            Rect rect = drawable.Bounds;
            foreach (Vector2 corner in (ReadOnlySpan<Vector2>)[rect.Min, rect.Max])
            {
                Vector3 screen = Camera.All[0].WorldToScreen(drawable.Transform.ToWorld(new(corner, 0)));
                min = Vector2.Min(min, new(screen.X, screen.Y));
                max = Vector2.Max(max, new(screen.X, screen.Y));
            }
        }
        var taken = new SKRectI((int)min.X - Around, Height - (int)max.Y - Around, (int)max.X + Around, Height - (int)min.Y + Around);
        var screenSize = new SKRectI(0, 0, Width, Height);
        return taken.IntersectsWith(screenSize) ? SKRectI.Intersect(taken, screenSize) : SKRectI.Empty;
    }

    public void Dispose() => m_look.Dispose();
}
