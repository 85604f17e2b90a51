/*
 * Announces a pet that PetManager has added, with its picture and name. SetPetId must come first,
 * since showing marks that id as announced and closing selects it.
 */
namespace Pebblewick;

/// <summary>A new pet has come. It is the current one from now on.</summary>
public sealed class UINewPet : UIWindow
{
    [Child] readonly Image m_imagePet = null!;
    [Child("TextName")] readonly Label m_name = null!;

    int m_petId;

    static PetManager Pets => PetManager.Instance!;

    public override string ShowSound => "sound_show_reward";

    public void SetPetId(int petId)
    {
        m_petId = petId;
        m_imagePet.SetSprite(Pets.GetPetIcon(petId));
        m_name.Text = LocalizationManager.GetLocalizationStr(Pets.GetPetName(petId));
    }

    protected override void OnPreShow() => Pets.SetNewPetClaimed(m_petId);

    [Click("m_buttonMask")]
    [Click("m_buttonClose")]
    [Click("m_buttonClaim")]
    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnGone()
    {
        Pets.SetPetSelected(m_petId);
        UIMergeTop.Current?.RefreshPet();
        // The pet just shown has lost its mark, so this finds the next one that waits, or does
        // nothing.
        Pets.TryPopNewPet();
    }
}
