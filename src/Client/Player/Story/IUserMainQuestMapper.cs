namespace Velmora;

/// <summary>What screens ask about the story.</summary>
public partial interface IUserMainQuestMapper
{
    bool GetMainQuestClear(int questId);
}
