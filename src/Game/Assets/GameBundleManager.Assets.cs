namespace Pebblewick;

partial class GameBundleManager
{
    public static T? GetAsset<T>(string assetName) where T : Asset => throw new NotImplementedException();
    public static Task<T?> GetAssetAsync<T>(string assetName) where T : Asset => throw new NotImplementedException();
    public static Sprite? GetSprite(string spriteName) => throw new NotImplementedException();
    public static void LoadBundleAllSpriteAtlas(string bundle) => throw new NotImplementedException();
}
