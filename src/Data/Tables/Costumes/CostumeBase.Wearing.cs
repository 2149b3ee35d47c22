namespace Velmora.Data;

// Who can wear it, and what it does for her.
partial class CostumeBase
{
    /// <summary>Whether it is one of the two looks that every star has.</summary>
    public bool IsForAll => CostumeId is 1 or 2;

    /// <summary>How much it adds of this kind.</summary>
    public int GetCostumeSkillValue(CostumeBuffType type) =>
        Skill?.CostumeBuffType == type ? Skill.CostumeBuffValue : 0;

    /// <summary>
    /// The look as this star wears it. The costume itself then names her as well, until another star is asked for.
    /// </summary>
    internal CostumeBase CreateFor(int characterId)
    {
        CharacterId = characterId;
        return (CostumeBase)MemberwiseClone();
    }
}
