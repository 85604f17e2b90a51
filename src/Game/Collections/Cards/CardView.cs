/*
 * Draws one card of the season, either open or as its locked back. The short Refresh looks up the
 * player's copy in CardSeasonManager, derives from it whether the card is locked or new, hands
 * that to the long Refresh and adds the badge for further copies. The long one takes both states
 * from its caller and draws no badge. Either way Group, Card and IsLocked keep what was drawn
 * last, so that a tap can be answered without another lookup.
 */
namespace Pebblewick;

/// <summary>A card as the album and the packages show it: open when the player has it, else its back with its name.</summary>
public sealed class CardView : UIPart
{
    [Child("m_imageLock")] readonly SceneObject m_imageLock = null!;
    [Child("m_textNameLock")] readonly Label m_textNameLock = null!;
    [Child("Open")] readonly SceneObject m_open = null!;
    [Child("m_imageIcon")] readonly Image m_imageIcon = null!;
    [Child("m_imageFrame")] readonly Image m_imageFrame = null!;
    [Child("m_imageName")] readonly Image m_imageName = null!;
    [Child("m_textName")] readonly Label m_textName = null!;
    [Child("m_imageNew")] readonly SceneObject m_imageNew = null!;
    [Child("m_imageCount")] readonly SceneObject m_imageCount = null!;
    [Child("m_textCount")] readonly Label m_textCount = null!;
    [Child("Rare")] readonly SceneObject m_rare = null!;
    [Child("m_imageStar_{1..5}")] readonly Image[] m_imageStars = null!;

    /// <summary>What it shows.</summary>
    public CardSeasonConfig.CardGroup? Group { get; private set; }

    public CardSeasonConfig.CardItem? Card { get; private set; }

    /// <summary>Whether the player doesn't have it yet.</summary>
    public bool IsLocked { get; private set; }

    /// <summary>
    /// Read from the marker itself and not from the archive, so it tells what was drawn: a card
    /// stays new here until the next Refresh, even when the manager has counted it as seen.
    /// </summary>
    public bool IsNew => m_imageNew.ActiveSelf;

    /// <summary>Marks it as new and says how many more the player has.</summary>
    public void Refresh(CardSeasonConfig.CardGroup group, CardSeasonConfig.CardItem card)
    {
        CardSeasonArchive.CardItem? owned = CardSeasonManager.Instance!.GetCard(group.groupId, card.cardId);
        Refresh(group, card, owned == null, owned is { state: CardSeasonArchive.CardState.New });
        // Has to follow the long Refresh, which switches the badge off. The first copy is the card
        // itself: three copies show "+2", a single one shows no badge.
        m_imageCount.SetActive(owned is { count: > 1 });
        if (owned is { count: > 1 })
            m_textCount.Text = $"+{owned.count - 1}";
    }

    public void Refresh(CardSeasonConfig.CardGroup group, CardSeasonConfig.CardItem card, bool isLocked, bool isNew)
    {
        (Group, Card, IsLocked) = (group, card, isLocked);
        SetActive(true);
        m_imageLock.SetActive(isLocked);
        m_open.SetActive(!isLocked);
        (isLocked ? m_textNameLock : m_textName).Text = CardSeasonManager.GetCardName(group.groupName, card.cardId);
        m_imageNew.SetActive(isNew);
        m_imageCount.SetActive(false);
        // The highest rank is as many stars as there are star images, five here. A locked card
        // doesn't give away that it is rare.
        m_rare.SetActive(!isLocked && card.star == m_imageStars.Length);
        if (!isLocked)
        {
            m_imageIcon.SetSprite(CardSeasonManager.GetCardIcon(group.groupName, card.cardId));
            m_imageFrame.SetSprite($"card_frame_{card.star}");
            m_imageName.SetSprite($"card_bg{group.themeId}");
        }
        for (int i = 0; i < m_imageStars.Length; i++)
        {
            // A card with three stars lights images 0 to 2 and hides 3 and 4. Locked cards show
            // their number of stars too, with the other sprite.
            m_imageStars[i].SetActive(i < card.star);
            m_imageStars[i].SetSprite(isLocked ? "lock_star_1" : "card_star");
        }
    }
}
