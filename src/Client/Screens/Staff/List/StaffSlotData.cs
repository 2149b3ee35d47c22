namespace Velmora;

/// <summary>A teacher in a list, and how to show them there.</summary>
public sealed class StaffSlotData : IReuseCellData
{
    public int Index { get; set; }
    public required StaffData StaffData { get; init; }

    /// <summary>Whether the teacher is selected.</summary>
    public bool Check { get; set; }

    /// <summary>Whether to show the selling price instead of the duration of a lesson.</summary>
    public bool ShowSellCost { get; init; }

    /// <summary>Whether the teacher is teaching a star at the moment.</summary>
    public bool IsBusy => StaffData.UserStaff is { CharacterInvenId: not 0 };
}
