/*
 * Fills its texts and pictures from the ranking just before it is shown, so Ranking must be set
 * before that. The title and pictures come from the ranking's skin, and the steps from text keys
 * built with its activity type.
 */
namespace Pebblewick;

/// <summary>Tells the rules of a ranking in three pictures, and who the others are. It lies over the ranking's page, and goes with it.</summary>
public sealed class UILocalRankingHelp : UIWindow
{
    [Child("Title/Text")] readonly Label m_title = null!;
    [Child("Desc{1..3}")] readonly Label[] m_steps = null!;
    [Child("Face")] readonly Image m_face = null!;
    [Child("Others")] readonly Label m_others = null!;

    public LocalRankingManager? Ranking { get; set; }
    public override bool KeepsOthersOut => true;
    public override BackKeyTurn BackKey => BackKeyTurn.AmongPops;

    protected override void OnPreShow()
    {
        // Without a ranking or its skin nothing is filled in, and the window keeps what it had.
        if (Ranking is not { Skin: { } skin } ranking)
            return;
        m_title.Text = ranking.GetSkinStr("UI_Title");
        ChangeSkinMono.ChangeSkinImage(transform.Object, ranking);
        // Only the first step depends on how points are earned: a scoreType of 2 in a B3 ranking
        // asks for B3_UI_Help_Desc1_2.
        m_steps[0].Text = LocalizationManager.GetLocalizationStr($"{ranking.ActivityType}_UI_Help_Desc1_{(int)skin.scoreType}");
        m_steps[1].Text = LocalizationManager.GetLocalizationStr($"{ranking.ActivityType}_UI_Help_Desc2");
        m_steps[2].Text = LocalizationManager.GetLocalizationStr($"{ranking.ActivityType}_UI_Help_Desc3");
        // The first user who isn't the player lends his face; when there is none, the player's
        // head icon is used.
        m_face.SetSprite(ranking.Users.Find(static user => !user.isSelf) is { } other ? ranking.GetUserHead(other) : SkinManager.Instance!.GetHeadIcon());
        m_others.Text = LocalizationManager.GetLocalizationStr(ranking.UserCount > 1 ? "UILocalRanking_Others" : "UILocalRanking_Alone");
    }

    [Click("ButtonMask"), Click("ButtonClose")]
    protected override void OnBackKey() => Windows.Hide<UILocalRankingHelp>();
}
