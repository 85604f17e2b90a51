namespace Pebblewick;

/// <summary>What waits for the player: pets that were not played with, and rewards.</summary>
partial class PetManager
{
    const string PetDot = "Pet", NewDot = "New";

    readonly RedDotRemind m_redDotRemind = new();

    /// <summary>The red dots of all pets.</summary>
    public int GetRedDotCount() => m_redDotRemind.GetCount(PetDot);

    public int GetRedDotCount(int petId) => m_redDotRemind.GetCount(PetDot, $"{petId}");

    /// <summary>Tells each new count, of all pets or below the names of a path: a pet's id, and then "New" or a level.</summary>
    public void AddRedDotListener(Action<int> listener, params string[] path) => m_redDotRemind.AddListener(listener, [PetDot, .. path]);

    /// <summary>Whether the current pet waits for its first stage.</summary>
    public bool IsCurrentNew => Current is { isNew: true };

    void RefreshRedDot()
    {
        m_redDotRemind.Clear();
        foreach (PetItemArchive pet in m_archive.items)
        {
            if (pet.isNew)
                m_redDotRemind.AddPoint(PetDot, $"{pet.id}", NewDot);
            for (int level = 1; level <= pet.level; level++)
            {
                if (!pet.claimedLevels.Contains(level))
                    m_redDotRemind.AddPoint(PetDot, $"{pet.id}", $"{level}");
            }
        }
    }
}
