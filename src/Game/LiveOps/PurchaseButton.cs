namespace Pebblewick;

/// <summary>The button that takes an offer. What the store has no more of today looks off, and a tap still says why.</summary>
public sealed class PurchaseButton : UIPart
{
    [Child(".")] Button m_button = null!;
    [Child(".")] Image m_face = null!;
    [Child("Text")] Label m_text = null!;
    int m_code, m_day;

    public void Refresh(int purchaseCode)
    {
        (m_code, m_day) = (purchaseCode, GameApp.Today);
        m_text.Text = GamePurchase.GetStorePurchaseString(purchaseCode);
        bool canBuy = GamePurchase.CanBuy(purchaseCode);
        m_face.Sprite = canBuy ? m_button.On : m_button.Off;
        m_text.Style = canBuy ? m_button.OnText : m_button.OffText;
    }

    /// <summary>For every frame: midnight brings more.</summary>
    public void Update()
    {
        if (m_code > 0 && GameApp.Today != m_day)
            Refresh(m_code);
    }
}
