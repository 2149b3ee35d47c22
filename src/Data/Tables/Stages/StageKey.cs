namespace Velmora.Data;

/// <summary>The game modes.</summary>
public enum StageModeType
{
    Invalid,
    Quick,
    Rank,
    GhostPvp,
    LivePvp,
    MainQuest,
    Adventure,
    Tutorial,
    Calibration,
    PTFileViewer,
}

/// <summary>The variants of the game modes. The server has a request for each of them.</summary>
public enum StageSubModeType
{
    Invalid,
    Quick_Normal,
    Quick_Dungeon,
    Rank_Normal,
    GhostPvp_Normal,
    GhostPvp_Revenge,
    GhostPvp_Rehearsal,
    LivePvp_Normal,
    MainQuest_Normal,
    Adventure_Normal,
    Tutorial_Normal,
    Calibration_Normal,
    PTFileViewer_Normal,
}

/// <summary>The variants of the screen on which songs are played.</summary>
public enum IngameUIModeType
{
    Quick,
    GhostPvp,
    GhostPvp_Revenge,
    GhostPvp_Rehearsal,
    LivePvp,
    Rank,
    MainQuest,
    Tutorial,
    Calibration,
    PTFileViewer,
}

/// <summary>Identifies what is being played, from the selection of a stage to its results.</summary>
public sealed record StageKey
{
    public StageModeType StageMode { get; set; }
    public StageSubModeType StageSubMode { get; set; }

    /// <summary>The ID of the event dungeon in quick play, or 0.</summary>
    public int StageCategoryId { get; set; }

    public int StageId { get; set; }

    public SkillPlayType GetSkillPlayType() => StageModeConverter.ToSkillPlayType(StageMode);
}

/// <summary>Converts between the types of game modes.</summary>
public static class StageModeConverter
{
    public static SkillPlayType ToSkillPlayType(StageModeType mode) =>
        mode switch
        {
            StageModeType.Rank => SkillPlayType.RANK,
            StageModeType.GhostPvp => SkillPlayType.PVP_SEMI,
            StageModeType.LivePvp => SkillPlayType.PVP_REAL,
            StageModeType.Adventure => SkillPlayType.ADVENTURE,
            _ => SkillPlayType.SOLO,
        };

    public static StageModeType ToStageModeType(StageSubModeType mode) => GetModes(mode).Stage;

    public static IngameUIModeType ToIngameUIModeType(StageSubModeType mode) => GetModes(mode).UI;

    public static StageModeType ToStageModeType(IngameUIModeType mode) =>
        mode switch
        {
            IngameUIModeType.Quick => StageModeType.Quick,
            IngameUIModeType.GhostPvp or IngameUIModeType.GhostPvp_Revenge or IngameUIModeType.GhostPvp_Rehearsal =>
                StageModeType.GhostPvp,
            IngameUIModeType.LivePvp => StageModeType.LivePvp,
            IngameUIModeType.Rank => StageModeType.Rank,
            IngameUIModeType.MainQuest => StageModeType.MainQuest,
            IngameUIModeType.Tutorial => StageModeType.Tutorial,
            IngameUIModeType.Calibration => StageModeType.Calibration,
            _ => throw new ArgumentException($"Invalid ingame ui mode {mode}"),
        };

    static (StageModeType Stage, IngameUIModeType UI) GetModes(StageSubModeType mode) =>
        mode switch
        {
            StageSubModeType.Quick_Normal or StageSubModeType.Quick_Dungeon => (
                StageModeType.Quick,
                IngameUIModeType.Quick
            ),
            StageSubModeType.Rank_Normal => (StageModeType.Rank, IngameUIModeType.Rank),
            StageSubModeType.GhostPvp_Normal => (StageModeType.GhostPvp, IngameUIModeType.GhostPvp),
            StageSubModeType.GhostPvp_Revenge => (StageModeType.GhostPvp, IngameUIModeType.GhostPvp_Revenge),
            StageSubModeType.GhostPvp_Rehearsal => (StageModeType.GhostPvp, IngameUIModeType.GhostPvp_Rehearsal),
            StageSubModeType.LivePvp_Normal => (StageModeType.LivePvp, IngameUIModeType.LivePvp),
            StageSubModeType.MainQuest_Normal => (StageModeType.MainQuest, IngameUIModeType.MainQuest),
            StageSubModeType.Tutorial_Normal => (StageModeType.Tutorial, IngameUIModeType.Tutorial),
            StageSubModeType.Calibration_Normal => (StageModeType.Calibration, IngameUIModeType.Calibration),
            StageSubModeType.PTFileViewer_Normal => (StageModeType.PTFileViewer, IngameUIModeType.PTFileViewer),
            _ => throw new ArgumentException($"Invalid stage submode {mode}"),
        };
}
