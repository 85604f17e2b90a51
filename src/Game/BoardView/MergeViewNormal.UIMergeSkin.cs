/*
 * Fades the pictures behind the board in and out through one CanvasGroup and tells when they hide
 * what lies behind them. The constructor leaves the land transparent and inactive. SetSkin looks
 * up the four sprites of a skin and hands them to SetSprites, while Show and Hide share one tween
 * field, so a new fade replaces the one before it.
 */
namespace Pebblewick;

partial class MergeViewNormal
{
    /// <summary>The land behind the board.</summary>
    public sealed class UIMergeSkin
    {
        const float FadeSeconds = .2f;

        readonly List<Image> m_top = [], m_center = [], m_bottom = [], m_wide = [];
        readonly CanvasGroup m_group;
        Tween? m_fade;

        public UIMergeSkin(SceneObject background)
        {
            Object = background;
            m_group = background.Get<CanvasGroup>()!;
            m_group.Alpha = 0;
            background.Find("ImageTop")!.All(m_top);
            background.Find("ImageCenter")!.All(m_center);
            background.Find("ImageBottom")!.All(m_bottom);
            background.Find("ImageWide")!.All(m_wide);
            background.SetActive(false);
        }

        public SceneObject Object { get; }

        /// <summary>Whether the land hides all that lies behind it. On a busy machine its pictures come late.</summary>
        public bool IsWhole => m_group.Alpha >= 1 && IsSeen(m_top) && IsSeen(m_center) && IsSeen(m_bottom) && IsSeen(m_wide);

        /// <summary>
        /// An inactive picture or one without a sprite doesn't hold the land back: for a missing
        /// sprite the test becomes null != false, which is true. Only an active picture whose
        /// sprite isn't ready yet gives false.
        /// </summary>
        static bool IsSeen(List<Image> images) => images.TrueForAll(static image => !image.Object.ActiveInHierarchy || image.Sprite?.IsReady != false);

        public void Show()
        {
            // Without this, a Hide still under way would reach its end and deactivate the land
            // that is being shown.
            m_fade?.Kill();
            Object.SetActive(true);
            m_fade = Tween.Fade(m_group, 1, FadeSeconds).Play();
        }

        public void Hide()
        {
            m_fade?.Kill();
            m_fade = Tween.Fade(m_group, 0, FadeSeconds).OnComplete(() => Object.SetActive(false)).Play();
        }

        public void SetSkin(int id)
        {
            SkinConfig.MergeSkinConfig skin = SkinConfig.Instance.GetSkinConfig(id);
            SetSprites((skin.topBg, skin.centerBg, skin.bottomBg, skin.wideBg));
        }

        public void SetSprites((string Top, string Middle, string Foot, string Wide) land)
        {
            m_top.ForEach(image => image.SetSprite(land.Top));
            m_center.ForEach(image => image.SetSprite(land.Middle));
            m_bottom.ForEach(image => image.SetSprite(land.Foot));
            m_wide.ForEach(image => image.SetSprite(land.Wide));
        }
    }
}
