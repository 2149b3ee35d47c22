/*
 * Declares a parameter class with a song, a difficulty and a history response, and two popups that
 * call DressWithName in Build and do nothing on opening or closing.
 */
using Velmora.Data;
namespace Velmora;
public sealed class GrowthRecordPopupParam : PopupParam { public required SongBase Song {get;init;} public StageDifficulty Difficulty {get;init;} public required GetQuickPlaySongHistoryListResponse WebResponse {get;init;} }
public sealed class GrowthRecordPopup : DataPopup { protected override void Build()=>DressWithName(); protected override void OnOpen(){} protected override void OnClose(){} }
public sealed class NewMissionStatusPopup : DataPopup { protected override void Build()=>DressWithName(); protected override void OnOpen(){} protected override void OnClose(){} }
