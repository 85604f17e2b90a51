namespace Pebblewick;

/// <summary>The friends of a little game celebrate, around the best thing that was collected.</summary>
public abstract class LittleGameFeast : LittleGameSheet
{
    Feast m_feast = null!;

    sealed class Feast : UIPart
    {
        [Child("Best")] readonly Image m_imageBest = null!;
        [Child("Tag")] readonly SceneObject m_tag = null!;
        [Child] readonly Label m_textBest = null!;

        public void Show(IEnumerable<LittleGameCtrl.Collectable> collected)
        {
            int best = collected.Select(static item => item.ItemId).LastOrDefault();
            m_imageBest.SetActive(best > 0);
            m_tag.SetActive(best > 0);
            if (best == 0)
                return;
            m_imageBest.SetSprite(LittleGameTheme.GetLargeIcon(best));
            MergeDataManager.ParseMergeId(best, out int group, out int level);
            m_textBest.Text = LocalizationManager.GetLocalizationStr(MergeDataManager.Instance!.GetItemName(group, level));
        }
    }

    public override string ShowSound => "sound_popmusic";

    protected override void Bind(SceneObject content)
    {
        base.Bind(content);
        m_feast = MakePart<Feast>(content);
    }

    protected override void Refresh(LittleGameCtrl game)
    {
        base.Refresh(game);
        m_feast.Show(game.GetCollectables().Where(static item => item.IsCollected));
    }
}
