namespace Pebblewick;

partial class GameBundleManager
{
    public static T? GetAsset<T>(string assetName) where T : Asset => Engine.Assets.Find<T>(assetName);
    public static Task<T?> GetAssetAsync<T>(string assetName) where T : Asset => Engine.Assets.FindAsync<T>(assetName);
    public static Sprite? GetSprite(string spriteName) => Sprite.Find(spriteName);
    public static void LoadBundleAllSpriteAtlas(string bundle) => throw new NotImplementedException();
}
