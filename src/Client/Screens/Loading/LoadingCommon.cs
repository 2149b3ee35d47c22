using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Loads what a screen has to wait for, and tells how far it is.</summary>
public sealed partial class LoadingCommon : Component
{
    /// <summary>How fast the bar grows, and how far while the song and while the chart is loaded.</summary>
    const float ShareASecond = 0.000633f * 60;
    const float MusicEnd = 0.633f;
    const float ChartEnd = 0.886f;

    /// <summary>In the end it runs ever faster: so much further with each 60th of a second.</summary>
    const float FinishGrowth = 1.2f;
    const float FinishStart = 0.05f;

    static readonly string[] chartEndings = [".bytes", ".orrik"];

    float progress;

    /// <summary>Hears a share from 0 to 1.</summary>
    public Action<float>? progressDelegate { get; set; }

    /// <summary>Loads song and chart of the next play. It ends in silence when the player gives up.</summary>
    /// <param name="loaded">Gets the chart; null where it is a built-in one.</param>
    /// <param name="gaveUp">Called before the player is led back.</param>
    public Routine LoadIngameResources(
        StageModeType gameMode,
        Label? progressDetailLabel,
        Action<byte[]?> loaded,
        Action? gaveUp
    ) => Run(LoadPlay(gameMode, progressDetailLabel, loaded, gaveUp));

    /// <summary>One of the two is called.</summary>
    public Routine LoadOnDemandAtlas(string atlasName, Action? success, Action? failure) =>
        Run(
            Downloads.DownloadOnDemandAtlasFromPatch(
                atlasName,
                null,
                success,
                () =>
                {
                    Debug.LogError($"Download \"{atlasName}\" FAIL!!!!!");
                    failure?.Invoke();
                }
            )
        );

    static DownloadManager Downloads =>
        DownloadManager.Inst ?? throw new InvalidOperationException("Nothing can be downloaded yet.");

    IEnumerator<object?> LoadPlay(StageModeType gameMode, Label? detail, Action<byte[]?> loaded, Action? gaveUp)
    {
        progress = 0;
        detail?.Text = "LOADING_SET_TXT_02".UiLocalize();
        while (true)
        {
            bool? isHere = null;
            string song = IngameBridgeData.m_FolderName;
            Run(
                Downloads.LoadMusicFile(
                    song,
                    (size, ticks) =>
                        PerformanceLogger.SendPerformanceLog(
                            song,
                            isSecureConn: false,
                            size,
                            ticks / TimeSpan.TicksPerMillisecond
                        ),
                    () => isHere = true,
                    () => isHere = false
                )
            );
            while (isHere == null)
                yield return GrowTo(MusicEnd);
            if (isHere == true)
                break;
            yield return ErrorPopup($"LoadMusicFile : {song}", gaveUp);
            if (HasGivenUp)
                yield break;
        }

        Debug.Log("PT");
        byte[]? chart = null;
        if (gameMode is not (StageModeType.Tutorial or StageModeType.Calibration))
        {
            detail?.Text = "LOADING_SET_TXT_03".UiLocalize();
            string? fault = null;
            while (chart == null)
            {
                if (fault == null)
                    Downloads.LoadPatternFile(IngameBridgeData.m_OnetimeURL ?? "", Failed, Arrived);
                while (chart == null && fault == null)
                    yield return GrowTo(ChartEnd);
                if (chart != null)
                    break;
                yield return ErrorPopup(fault!, gaveUp);
                if (HasGivenUp)
                    yield break;
                fault = null;
                yield return RefreshOneTimeUrl(message => fault = message);
            }

            void Failed(string message)
            {
                fault = $"{message}\n{IngameBridgeData.m_OnetimeURL}";
                Debug.LogWarning($"PT_ERROR: {fault}");
            }

            void Arrived(string address, byte[] bytes, float seconds)
            {
                chart = bytes;
                Report(address, bytes.Length, seconds);
            }
        }

        detail?.Text = "LOADING_SET_TXT_04".UiLocalize();
        for (
            progress = Math.Max(progress, FinishStart);
            progress < 1;
            progress *= MathF.Pow(FinishGrowth, (float)Clock.Delta * 60)
        )
        {
            progressDelegate?.Invoke(progress);
            yield return null;
        }
        progressDelegate?.Invoke(1);
        yield return null;
        loaded(chart);
    }

    /// <summary>For one frame.</summary>
    object? GrowTo(float end)
    {
        progress = Math.Min(progress + ShareASecond * (float)Clock.Delta, end);
        progressDelegate?.Invoke(progress);
        return null;
    }

    static void Report(string address, int size, float seconds)
    {
        string name = address[(address.LastIndexOf('/') + 1)..];
        if (
            chartEndings
                .Select(ending => name.IndexOf(ending, StringComparison.Ordinal))
                .FirstOrDefault(static at => at >= 0, -1)
            is >= 0
                and var end
        )
            PerformanceLogger.SendPerformanceLog(name[..end], isSecureConn: true, size, (long)(seconds * 1000));
        else
            Debug.LogWarning("ERROR: unknown file type");
    }
}
