namespace Pebblewick;

/// <summary>The map as a picture in the interface, where it can become a painting or take another light.</summary>
partial class GameMapView
{
    static Texture NewScreenPicture() => Texture.Target(Math.Max(1, Host.Current.Platform.Device.ScreenWidth), Math.Max(1, Host.Current.Platform.Device.ScreenHeight));

    /// <summary>From now on the map is seen only where the interface shows this, and goes on there.</summary>
    public Sprite ShowInPicture()
    {
        GameCamera.Target = NewScreenPicture();
        return Sprite.Of(GameCamera.Target);
    }

    public void ShowInWindow() => GameCamera.Target = null;

    /// <summary>What the camera would see now if all houses were as they were when the player came.</summary>
    public Sprite PaintPast()
    {
        IList<MapItem_Building> houses = GetBuildingItems();
        Texture picture = NewScreenPicture();
        try
        {
            foreach (MapItem_Building house in houses)
                house.ShowFirstLook();
            Host.Current.Renderer.Draw(GameCamera, picture);
        }
        finally
        {
            foreach (MapItem_Building house in houses)
                house.RefreshView();
        }
        return Sprite.Of(picture);
    }
}
