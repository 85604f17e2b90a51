namespace Pebblewick;

partial class MergeViewNormal
{
    /// <summary>The land behind the board.</summary>
    public sealed class UIMergeSkin
    {
        readonly SceneObject m_object;
        readonly List<Image> m_top = [], m_center = [], m_bottom = [];

        public UIMergeSkin(SceneObject background)
        {
            m_object = background;
            CanvasGroup = background.Get<CanvasGroup>()!;
            CanvasGroup.Alpha = 0;
            background.Find("ImageTop")!.All(m_top);
            background.Find("ImageCenter")!.All(m_center);
            background.Find("ImageBottom")!.All(m_bottom);
            SetActive(false);
        }

        public CanvasGroup CanvasGroup { get; }

        public void SetActive(bool on) => m_object.SetActive(on);

        public void SetSkin(int id)
        {
            SkinConfig.MergeSkinConfig skin = SkinConfig.Instance.GetSkinConfig(id);
            m_top.ForEach(image => image.SetSprite(skin.topBg));
            m_center.ForEach(image => image.SetSprite(skin.centerBg));
            m_bottom.ForEach(image => image.SetSprite(skin.bottomBg));
        }
    }
}
