namespace Pebblewick.Engine;

/// <summary>Sprites with the pages that they lie on; see <see cref="AtlasFile"/>. They can be drawn while it is loaded.</summary>
public sealed class SpriteAtlas : Asset
{
    /// <summary>Pages of up to so many pixels stay in memory. They are for what is always in sight, such as the buttons of features.</summary>
    const int SmallPage = 1 << 18;

    readonly AtlasFile m_file;
    readonly Texture[] m_pages;

    SpriteAtlas(AtlasFile file, Texture[] pages)
    {
        (m_file, m_pages) = (file, pages);
        Sprites = [.. file.Sprites.Select(entry => Sprite.Named(entry.Name))];
    }

    public IReadOnlyList<Sprite> Sprites { get; }

    /// <summary>Its pictures are paintings: large, and in files that lose what nobody sees.</summary>
    internal bool IsPainted => m_file.Pages.Any(static page => page.Path.EndsWith(".webp", StringComparison.Ordinal));

    /// <summary>The atlas is looked at now and then only, but for small pages; see <see cref="Texture.IsRare"/>. For before it is loaded.</summary>
    internal bool IsRare
    {
        set
        {
            bool isRare = value || Name.EndsWith(AtlasFile.Rare, StringComparison.Ordinal) || Name.EndsWith(AtlasFile.Rare + AtlasFile.Small, StringComparison.Ordinal);
            foreach (Texture page in m_pages)
                page.IsRare = isRare && page.Width * page.Height > SmallPage;
        }
    }

    internal static SpriteAtlas Read(AssetSource source)
    {
        try
        {
            AtlasFile file = AtlasFile.Read(System.Text.Encoding.UTF8.GetString(source.Read().Span));
            return new(file, [.. file.Pages.Select(page => Texture.Decode($"{source.Bundle}/{page.Path}", () => source.Open(page.Path), () => source.OpenHead?.Invoke(page.Path)))]) { Name = source.Name };
        }
        catch (FormatException error)
        {
            throw new InvalidDataException($"{source.Bundle}/{source.Path}: {error.Message}", error);
        }
    }

    protected internal override void Load()
    {
        foreach (Texture page in m_pages)
            page.UploadSoon();
        for (int i = 0; i < Sprites.Count; i++)
        {
            AtlasFile.Entry entry = m_file.Sprites[i];
            AtlasFile.Page page = m_file.Pages[entry.Page];
            Vector2 all = new(page.Width, page.Height), at = new Vector2(entry.X, entry.Y) / all, size = entry.Drawn.Size / all;
            Sprites[i].Set(m_pages[entry.Page], entry.Size, entry.Drawn, new(at.X, at.Y, size.X, size.Y), entry.Border);
        }
    }

    internal void Rest()
    {
        foreach (Texture page in m_pages)
            page.Rest();
    }

    protected internal override void Unload()
    {
        foreach (Sprite sprite in Sprites)
        {
            // Another atlas may have brought the same name since.
            if (m_pages.Contains(sprite.Texture))
                sprite.Set(null, default, default, default, default);
        }
        foreach (Texture page in m_pages)
            page.Unload();
    }
}
