namespace Pebblewick;

partial class MergeViewNormal
{
    /// <summary>The land behind the board.</summary>
    public sealed class UIMergeSkin
    {
        readonly List<Image> m_top = [], m_center = [], m_bottom = [];

        public UIMergeSkin(SceneObject background)
        {
            Object = background;
            CanvasGroup = background.Get<CanvasGroup>()!;
            CanvasGroup.Alpha = 0;
            background.Find("ImageTop")!.All(m_top);
            background.Find("ImageCenter")!.All(m_center);
            background.Find("ImageBottom")!.All(m_bottom);
            SetActive(false);
        }

        public SceneObject Object { get; }
        public CanvasGroup CanvasGroup { get; }

        public void SetActive(bool on) => Object.SetActive(on);

        public void SetSkin(int id)
        {
            SkinConfig.MergeSkinConfig skin = SkinConfig.Instance.GetSkinConfig(id);
            SetSprites(skin.topBg, skin.centerBg, skin.bottomBg);
        }

        public void SetSprites(string top, string center, string bottom)
        {
            m_top.ForEach(image => image.SetSprite(top));
            m_center.ForEach(image => image.SetSprite(center));
            m_bottom.ForEach(image => image.SetSprite(bottom));
        }
    }
}
