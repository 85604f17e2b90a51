namespace Pebblewick;

/// <summary>A price with its two looks. There are no discounts yet, so it shows the normal one.</summary>
public sealed class DiscountGroup : Component
{
    public SceneObject? NormalObj, DiscountObj;
    public Label? textNormal, textDiscount;

    public void SetData(string normal, string discount)
    {
        if (textNormal != null)
            textNormal.Text = normal;
        if (textDiscount != null)
            textDiscount.Text = discount;
    }

    protected override void OnEnable()
    {
        MessageCenter.AddListener(MessageName.ON_DISCOUNT_CHANGE, Refresh);
        Refresh();
    }

    protected override void OnDisable() => MessageCenter.RemoveListener(MessageName.ON_DISCOUNT_CHANGE, Refresh);

    public void Refresh()
    {
        NormalObj?.SetActive(true);
        DiscountObj?.SetActive(false);
    }
}
