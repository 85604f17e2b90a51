namespace Pebblewick;

/// <summary>Shows developers what is on its object as another ranking has it.</summary>
public sealed class UIChangeSkinDebug : Component
{
    public string skinId = "";

    LocalRankingManager? m_ranking;

    public void SetUIManager(LocalRankingManager ranking) => m_ranking = ranking;

    public void ChangeSkin()
    {
        if (m_ranking == null)
            return;
        m_ranking.ForcedSkin = skinId;
        ChangeSkinMono.ChangeSkinImage(Object, m_ranking);
    }
}
