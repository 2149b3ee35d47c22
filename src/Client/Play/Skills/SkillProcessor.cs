using Velmora.Data;

namespace Velmora;

/// <summary>The slots of a deck, named after the kind of note that each star is responsible for.</summary>
public enum DeckSlotType
{
    TapNote,
    LongNote,
    SlideNote,
    FlickNote,
}

/// <summary>The deck of a play, and the star whose passive skill is checked.</summary>
public sealed record PassiveSkillInGameData
{
    public ElementType StageElementType { get; init; }
    public int LeaderIdx { get; init; }
    public required IReadOnlyList<IVLCharacter?> CharacterList { get; init; }
    public int CharacterIndexInDeck { get; init; }
    public required SkillData SkillData { get; init; }

    public IVLCharacter? Character => CharacterList[CharacterIndexInDeck];
}

/// <summary>A deck that consists of table entries instead of stars that a player owns.</summary>
public sealed record PassiveSkillData(
    ElementType StageElementType,
    DeckSlotType leaderType,
    IReadOnlyDictionary<DeckSlotType, NewCharacterBase> CharacterDictionary
);

/// <summary>Checks whether a deck meets the condition of a passive skill.</summary>
public static class SkillProcessor
{
    /// <summary>The properties of a deck on which conditions depend.</summary>
    public sealed class PassiveSkillConditionData
    {
        public int LeaderIdx { get; init; }
        public int CharacterIndexInDeck { get; init; }
        public ElementType StageElementType { get; init; }
        public ElementType LeaderElementType { get; init; }
        public ElementType CharacterElementType { get; init; }
        public PropertyType LeaderPropertyType { get; init; }

        // Number of stars with each element and with each property.
        public int[] SameElementCharacterCount { get; } = new int[(int)ElementType.MAX_ELEMENT_TYPE];
        public int[] SamePropertyCharacterCount { get; } = new int[(int)PropertyType.MaxPropertyType];

        internal void Count(ElementType element, PropertyType property)
        {
            SameElementCharacterCount[(int)element]++;
            SamePropertyCharacterCount[(int)property]++;
        }
    }

    public static PassiveSkillConditionData GetPassiveSkillCondition(PassiveSkillInGameData data)
    {
        var leader = data.CharacterList[data.LeaderIdx];
        var condition = new PassiveSkillConditionData
        {
            LeaderIdx = data.LeaderIdx,
            CharacterIndexInDeck = data.CharacterIndexInDeck,
            StageElementType = data.StageElementType,
            CharacterElementType = data.Character?.Element ?? default,
            LeaderElementType = leader?.Element ?? default,
            LeaderPropertyType = leader?.Property ?? default,
        };
        foreach (var star in data.CharacterList)
            if (star != null)
                condition.Count(star.Element, star.Property);
        return condition;
    }

    public static PassiveSkillConditionData GetPassiveSkillCondition(PassiveSkillData data)
    {
        var leader = data.CharacterDictionary[data.leaderType];
        var condition = new PassiveSkillConditionData
        {
            StageElementType = data.StageElementType,
            LeaderElementType = leader.Element,
            LeaderPropertyType = leader.Property,
        };
        foreach (var star in data.CharacterDictionary.Values)
            condition.Count(star.Element, star.Property);
        return condition;
    }

    /// <summary>
    /// Returns whether the deck meets the condition of the star's skill. If the condition requires a number of stars,
    /// that number is the effect value of the skill at level 1.
    /// </summary>
    public static bool CheckPassiveSkillCondition(PassiveSkillInGameData data) =>
        CheckPassiveSkillCondition(
            data.SkillData.InvokeConditionType,
            data.SkillData.GetInvokeEffectValue(1),
            GetPassiveSkillCondition(data)
        );

    public static bool CheckPassiveSkillCondition(
        SkillInvokeConditionType type,
        int conditionValue,
        PassiveSkillConditionData deck
    ) =>
        type switch
        {
            SkillInvokeConditionType.None => true,
            SkillInvokeConditionType.StageVocal => deck.StageElementType == ElementType.EL_VOCAL,
            SkillInvokeConditionType.StageDance => deck.StageElementType == ElementType.EL_DANCE,
            SkillInvokeConditionType.StageSession => deck.StageElementType == ElementType.EL_SESSION,
            SkillInvokeConditionType.StageElement => deck.StageElementType == deck.CharacterElementType,
            SkillInvokeConditionType.Leader => deck.CharacterIndexInDeck == deck.LeaderIdx,
            SkillInvokeConditionType.LeaderVocal => deck.LeaderElementType == ElementType.EL_VOCAL,
            SkillInvokeConditionType.LeaderDance => deck.LeaderElementType == ElementType.EL_DANCE,
            SkillInvokeConditionType.LeaderSession => deck.LeaderElementType == ElementType.EL_SESSION,
            // These conditions are in the same order as the elements and properties that they require.
            >= SkillInvokeConditionType.LeaderTap and <= SkillInvokeConditionType.LeaderHealth =>
                deck.LeaderPropertyType == (PropertyType)(type - SkillInvokeConditionType.LeaderTap),
            >= SkillInvokeConditionType.StarVocal and <= SkillInvokeConditionType.StarSession =>
                deck.SameElementCharacterCount[type - SkillInvokeConditionType.StarVocal] >= conditionValue,
            >= SkillInvokeConditionType.StarTap and <= SkillInvokeConditionType.StarHealth =>
                deck.SamePropertyCharacterCount[type - SkillInvokeConditionType.StarTap] >= conditionValue,
            _ => false,
        };

    // Conditions for CheckObjectType: whether a slot holds the leader, the owner of the skill, or a star with the same
    // element or property as the owner.
    public static bool CheckLeader(PassiveSkillInGameData data, int slot) => slot == data.LeaderIdx;

    public static bool CheckSelf(PassiveSkillInGameData data, int slot) => slot == data.CharacterIndexInDeck;

    public static bool CheckElement(PassiveSkillInGameData data, int slot) =>
        data.Character?.Element == data.CharacterList[slot]?.Element;

    public static bool CheckProperty(PassiveSkillInGameData data, int slot) =>
        data.Character?.Property == data.CharacterList[slot]?.Property;

    /// <summary>
    /// Returns whether the slot whose notes the skill improves meets a condition. Always true for skills that are not
    /// limited to one kind of note.
    /// </summary>
    public static bool CheckObjectType(
        PassiveSkillInGameData data,
        Func<PassiveSkillInGameData, int, bool> predicate
    ) =>
        data.SkillData.InvokeObjectType switch
        {
            SkillInvokeObjectType.PerformanceTap => predicate(data, (int)DeckSlotType.TapNote),
            SkillInvokeObjectType.PerformanceLong => predicate(data, (int)DeckSlotType.LongNote),
            SkillInvokeObjectType.PerformanceSlide => predicate(data, (int)DeckSlotType.SlideNote),
            SkillInvokeObjectType.PerformanceFlick => predicate(data, (int)DeckSlotType.FlickNote),
            _ => true,
        };
}
