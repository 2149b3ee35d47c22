using Velmora.Data;

namespace Velmora;

/// <summary>
/// Sorts the items of star lists. In descending order, vocal stars come before those for dance and session, and stars
/// for tap notes before those for other notes.
/// </summary>
public class StarRowSorter : SortCharacterData<ReuseCharacterSlotData>
{
    public StarRowSorter()
    {
        GetInvenId = static data => data.InvenId;
        GetCharacterId = static data => data.CharacterData!.UserCharacter.CharacterId;
        GetGrade = static data => data.CharacterData!.UserCharacter.Grade;
        GetLevel = static data => data.CharacterData!.GetLevel();
        GetStatLevel = static data => data.CharacterData!.UserCharacter.StatUpLevel;
        GetSuperStatLevel = static data => data.CharacterData!.UserCharacter.SuperStatUpLevel;
        // The first elements and kinds of notes get the highest numbers.
        GetProperty = static data =>
            data.CharacterData!.CharacterBase!.Property is >= PropertyType.Tap and <= PropertyType.Support and var notes
                ? 10 - (int)notes
                : 1;
        GetElement = static data =>
            data.CharacterData!.GetElement() is >= ElementType.EL_VOCAL and <= ElementType.EL_SUPPORT and var element
                ? 5 - (int)element
                : 1;
        GetBlackOut = static data => data.BlackOut;
    }
}
