namespace Pebblewick;

/// <summary>While a stage of the tile game is on the screen, its coins stand in place of the stars.</summary>
partial class UIResPanel
{
    [Child("ButtonStar")] SceneObject m_buttonStar = null!;
    [Child("ButtonTileCoin")] SceneObject m_buttonTileCoin = null!;
    [Child("TextTileCoinCount")] Label m_tileCoinText = null!;
    [Child("ImageTileCoinIcon")] Transform m_tileCoinIcon = null!;

    public void RefreshTileCoin()
    {
        m_buttonTileCoin.SetActive(GameScreens.Current == GameScreen.TileStage);
        m_tileCoinText.Text = $"{Player.TileCoin}";
        RefreshStarActive();
    }

    /// <summary>Shows the stars, unless others take their place.</summary>
    void RefreshStarActive() => m_buttonStar.SetActive(!m_buttonTileCoin.ActiveSelf && !m_buttonBlock.ActiveSelf);

    /// <summary>Shows what a tile has cost.</summary>
    public void PlayUseTileCoin(int count)
    {
        if (Pool.CreateTemplate("UIEffect_UseCoin", m_tileCoinIcon, SceneObjectPool.CacheLevel.NoRelease) is not { } mark)
            return;
        mark.Find<Label>()!.Text = $"-{count}";
        AgileManager.Mode2("UseCoinFly", mark).OnAllComplete(() =>
        {
            if (mark.Alive())
                Pool.BackToPool(mark, SceneObjectPool.BackPoolMode.HideReset);
        }).Play();
    }

    [Click("ButtonTileCoin")]
    static void OnClickTileCoin() => Windows.Pop<UINoTileCoin>();
}
