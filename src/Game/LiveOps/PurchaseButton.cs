namespace Pebblewick;

/// <summary>The button that takes an offer. What the store doesn't have now looks off and says when it comes; a tap tells the same.</summary>
public sealed class PurchaseButton : UIPart
{
    [Child(".")] Button m_button = null!;
    [Child(".")] Image m_face = null!;
    [Child("Text")] Label m_text = null!;
    int m_code, m_day;

    /// <summary>Whether the offer can be taken now, as the button shows it.</summary>
    public bool IsOn { get; private set; }

    /// <summary>Says something else than the store does.</summary>
    public string Text { set => m_text.Text = value; }

    public void Refresh(int purchaseCode)
    {
        (m_code, m_day) = (purchaseCode, GameApp.Today);
        m_text.Text = GamePurchase.GetStorePurchaseString(purchaseCode);
        IsOn = GamePurchase.CanBuy(purchaseCode);
        m_face.Sprite = IsOn ? m_button.On : m_button.Off;
        m_text.Style = IsOn ? m_button.OnText : m_button.OffText;
    }

    /// <summary>For every frame: midnight brings more.</summary>
    /// <returns>Whether it says something new.</returns>
    public bool Update()
    {
        if (m_code == 0 || GameApp.Today == m_day)
            return false;
        Refresh(m_code);
        return true;
    }
}
