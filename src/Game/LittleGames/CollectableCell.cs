namespace Pebblewick;

/// <summary>Something that one can collect in a little game: grey until one has it, and with its stars where it can have some.</summary>
public class CollectableCell : UIPart
{
    [Child("m_imageBg")] readonly Image m_ground = null!;
    [Child] readonly Image m_imageIcon = null!;
    [Child("Stars")] readonly SceneObject m_stars = null!;
    [Child("m_imageStar_{1..3}")] readonly SceneObject[] m_imageStars = null!;

    public Vector3 IconPlace => m_imageIcon.Transform.Position;

    /// <param name="star">From 1 on.</param>
    public Vector3 StarPlace(int star) => m_imageStars[star - 1].Transform.Position;

    public void Show(LittleGameCtrl.Collectable item)
    {
        string icon = MergeDataManager.Instance!.GetItemIcon(item.ItemId);
        m_imageIcon.SetSprite(item.IsCollected ? icon : icon + "_grey");
        m_ground.SetSprite(item.Ground);
        m_stars.SetActive(item.Stars != null);
        for (int i = 0; i < m_imageStars.Length; i++)
            m_imageStars[i].SetActive(i < item.Stars);
    }
}
