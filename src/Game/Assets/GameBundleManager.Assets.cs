namespace Pebblewick;

/// <summary>Assets of the loaded bundles, by short name and in any case of letters.</summary>
partial class GameBundleManager
{
    static readonly Dictionary<string, BundleAsset> s_loaded = [];

    public static bool HasLoaded(string bundle) => s_loaded.ContainsKey(bundle);

    /// <summary>Whether a bundle is on its way into memory. One that is only downloaded for later isn't.</summary>
    public static bool IsLoading(string bundle) => s_loading.Has(bundle);

    /// <summary>Null when no loaded bundle has one.</summary>
    public static T? GetAsset<T>(string assetName) where T : Asset => Engine.Assets.Find<T>(assetName);

    /// <summary>The asset of a certain bundle, for names that depend on what is installed.</summary>
    public static T? GetAsset<T>(string bundleName, string assetName) where T : Asset
    {
        if (s_loaded.TryGetValue(bundleName, out BundleAsset? asset))
            return asset.Bundle.Load<T>(assetName);
        GameDebug.LogError(Tag, $"Bundle {bundleName} not loaded! Asset:{assetName}");
        return null;
    }

    public static Task<T?> GetAssetAsync<T>(string assetName) where T : Asset => Engine.Assets.FindAsync<T>(assetName);

    /// <summary>The loaded bundle that holds an asset; null when none does.</summary>
    public static string? GetResBundle(string resName) => Engine.Assets.PlaceOf(resName)?.Bundle.Name is { } bundle && HasLoaded(bundle) ? bundle : null;

    /// <summary>Null when no open atlas has one.</summary>
    public static Sprite? GetSprite(string spriteName) => string.IsNullOrWhiteSpace(spriteName) ? null : Sprite.Find(spriteName);

    public static void LoadBundleAllSpriteAtlas(string bundle)
    {
        if (s_loaded.TryGetValue(bundle, out BundleAsset? asset))
            asset.LoadAllSpriteAtlas();
    }

    public static void LoadBundleSpriteAtlas(string bundle, string atlas)
    {
        if (s_loaded.TryGetValue(bundle, out BundleAsset? asset))
            asset.LoadSpriteAtlas(atlas);
    }

    /// <summary>Reads the pictures on other threads.</summary>
    public static Task LoadBundleAllSpriteAtlasAsync(string bundle) =>
        s_loaded.TryGetValue(bundle, out BundleAsset? asset) ? asset.LoadAllSpriteAtlasAsync() : Task.CompletedTask;

    /// <inheritdoc cref="LoadBundleAllSpriteAtlasAsync"/>
    public static Task LoadBundleSpriteAtlasAsync(string bundle, string atlas) =>
        s_loaded.TryGetValue(bundle, out BundleAsset? asset) ? asset.LoadSpriteAtlasAsync(atlas) : Task.CompletedTask;

    /// <inheritdoc cref="AssetBundle.Rest"/>
    public static void Rest(string bundle)
    {
        if (s_loaded.TryGetValue(bundle, out BundleAsset? asset))
            asset.Bundle.Rest();
    }

    /// <summary>Closes a bundle with everything that was read from it, or calls off that it is loaded.</summary>
    public static void UnLoad(string bundleName)
    {
        s_loading.Remove(bundleName);
        if (!s_loaded.Remove(bundleName, out BundleAsset? asset))
        {
            GameDebug.Log(Tag, $"<color=red>{bundleName}</color> has been unloaded!");
            return;
        }
        asset.Bundle.Unload();
        GameDebug.Log(Tag, $"<color=green>{bundleName}</color> has <color=red>unloaded</color>!");
    }

    static void Add(BundleAsset asset)
    {
        AssetBundle bundle = asset.Bundle;
        s_loaded.Add(bundle.Name, asset);
        foreach (string path in bundle.Paths)
        {
            if (Engine.Assets.PlaceOf(Path.GetFileNameWithoutExtension(path)) is { } place && place != (bundle, path))
                GameDebug.Log(Tag, $"资源: <color='red'>{path} </color>名称不唯一,已存在 {place.Path}");
        }
    }
}
