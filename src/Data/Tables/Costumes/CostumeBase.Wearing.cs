namespace Velmora.Data;

// Which stars can wear a costume, and what it does for them.
partial class CostumeBase
{
    /// <summary>Whether this is one of the two costumes that every star has.</summary>
    public bool IsForAll => CostumeId is 1 or 2;

    /// <summary>Returns the value of the costume's buff if it is of this type, or else 0.</summary>
    public int GetCostumeSkillValue(CostumeBuffType type) =>
        Skill?.CostumeBuffType == type ? Skill.CostumeBuffValue : 0;

    /// <summary>
    /// Returns a copy of this costume for a star. Only for the costumes that every star has. Also changes the character
    /// ID of this costume itself.
    /// </summary>
    internal CostumeBase CreateFor(int characterId)
    {
        CharacterId = characterId;
        return (CostumeBase)MemberwiseClone();
    }
}
