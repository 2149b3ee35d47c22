using Velmora.Data;

namespace Velmora;

/// <summary>The slots of a deck, named after the notes that each star is good at.</summary>
public enum DeckSlotType
{
    TapNote,
    LongNote,
    SlideNote,
    FlickNote,
}

/// <summary>A deck in a play, and the star whose passive skill is asked for.</summary>
public sealed record PassiveSkillInGameData
{
    public ElementType StageElementType { get; init; }
    public int LeaderIdx { get; init; }
    public required IReadOnlyList<IVLCharacter?> CharacterList { get; init; }
    public int CharacterIndexInDeck { get; init; }
    public required SkillData SkillData { get; init; }

    public IVLCharacter? Character => CharacterList[CharacterIndexInDeck];
}

/// <summary>A deck of stars as the tables know them.</summary>
public sealed record PassiveSkillData(
    ElementType StageElementType,
    DeckSlotType leaderType,
    IReadOnlyDictionary<DeckSlotType, NewCharacterBase> CharacterDictionary
);

/// <summary>Decides whether the condition of a passive skill holds.</summary>
public static class SkillProcessor
{
    /// <summary>What conditions ask of a deck.</summary>
    public sealed class PassiveSkillConditionData
    {
        public int LeaderIdx { get; init; }
        public int CharacterIndexInDeck { get; init; }
        public ElementType StageElementType { get; init; }
        public ElementType LeaderElementType { get; init; }
        public ElementType CharacterElementType { get; init; }
        public PropertyType LeaderPropertyType { get; init; }

        // How many stars share each.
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

    /// <summary>How many stars a skill asks for is its effect at the first level.</summary>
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
            // These stand in the order of the elements and properties.
            >= SkillInvokeConditionType.LeaderTap and <= SkillInvokeConditionType.LeaderHealth => (int)
                deck.LeaderPropertyType
                == type - SkillInvokeConditionType.LeaderTap,
            >= SkillInvokeConditionType.StarVocal and <= SkillInvokeConditionType.StarSession =>
                deck.SameElementCharacterCount[type - SkillInvokeConditionType.StarVocal] >= conditionValue,
            >= SkillInvokeConditionType.StarTap and <= SkillInvokeConditionType.StarHealth =>
                deck.SamePropertyCharacterCount[type - SkillInvokeConditionType.StarTap] >= conditionValue,
            _ => false,
        };

    // Whether a slot of the deck is what a skill means.
    public static bool CheckLeader(PassiveSkillInGameData data, int slot) => slot == data.LeaderIdx;

    public static bool CheckSelf(PassiveSkillInGameData data, int slot) => slot == data.CharacterIndexInDeck;

    public static bool CheckElement(PassiveSkillInGameData data, int slot) =>
        data.Character?.Element == data.CharacterList[slot]?.Element;

    public static bool CheckProperty(PassiveSkillInGameData data, int slot) =>
        data.Character?.Property == data.CharacterList[slot]?.Property;

    /// <summary>Asks for the slot whose notes the skill raises. Skills for all notes need no slot.</summary>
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
