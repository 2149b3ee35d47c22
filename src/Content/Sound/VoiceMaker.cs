using Velmora.Data;

namespace Velmora.Content.Sound;

/// <summary>
/// Renders the voices of the stories. Each script gets a pack with a sound file for each line that a character speaks.
/// </summary>
sealed class VoiceMaker : IMaker
{
    const string Folder = "tables/Scenario/Talk_cn";
    const string ScriptSuffix = "_script" + GroupFiles.CsvExtension;

    public string Name => "Voices";
    public IEnumerable<string> Code => [IMaker.GetCodePath()];
    public IEnumerable<string> Inputs => [Folder];

    public void Make(IOutput output) =>
        Parallel.ForEach(
            Directory.GetFiles(Path.Combine(output.Source, Folder), "*" + ScriptSuffix),
            file =>
            {
                var pack = new PackWriter();
                foreach (var line in Sheet.Read(file).Rows)
                {
                    // Lines without a speaker belong to the narrator, who has no voice.
                    int speaker = (int)line.GetNumber("CHARACTER_ID");
                    if (speaker <= 0)
                        continue;
                    var sound = Speech.Render(line["CONTEXT"], speaker);
                    pack.Add($"{line["KEY"]}.opus", OpusWriter.ToArray(sound.ToSamples(), 2, kilobits: 48));
                }
                string script = Path.GetFileName(file)[..^ScriptSuffix.Length];
                output.AddPatchFile($"Voice/CN/Scenario/{script}{GroupFiles.PackExtension}", pack.ToArray());
            }
        );
}
