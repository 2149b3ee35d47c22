using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Loads resources for which a screen has to wait, and reports the progress.</summary>
public sealed partial class LoadingCommon : Component
{
    /// <summary>How much the progress increases per second.</summary>
    const float ProgressPerSecond = 0.000633f * 60;

    /// <summary>Maximum progress until the song is loaded.</summary>
    const float MaxMusicProgress = 0.633f;

    /// <summary>Maximum progress until the chart is loaded.</summary>
    const float MaxChartProgress = 0.886f;

    /// <summary>Factor by which the progress grows in each 60th of a second once everything is loaded.</summary>
    const float FinishGrowth = 1.2f;

    /// <summary>Minimum progress from which it grows by <see cref="FinishGrowth"/>.</summary>
    const float MinFinishProgress = 0.05f;

    static readonly string[] chartExtensions = [".bytes", ".orrik"];

    float progress;

    /// <summary>Called with the progress, from 0 to 1.</summary>
    public Action<float>? progressDelegate { get; set; }

    /// <summary>
    /// Loads the song and the chart of the next play. If the player gives up after an error, <paramref name="loaded"/>
    /// is not called.
    /// </summary>
    /// <param name="loaded">Called with the chart, or with null for modes that have a built-in one.</param>
    /// <param name="gaveUp">Called before the player returns to the previous scene.</param>
    public Routine LoadIngameResources(
        StageModeType gameMode,
        Label? progressDetailLabel,
        Action<byte[]?> loaded,
        Action? gaveUp
    ) => Run(LoadSongAndChart(gameMode, progressDetailLabel, loaded, gaveUp));

    /// <summary>Downloads an atlas and calls one of the two callbacks.</summary>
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
        DownloadManager.Inst
        ?? throw new InvalidOperationException("Downloads are only possible after DownloadManager was created.");

    IEnumerator<object?> LoadSongAndChart(StageModeType gameMode, Label? detail, Action<byte[]?> loaded, Action? gaveUp)
    {
        progress = 0;
        detail?.Text = "LOADING_SET_TXT_02".UiLocalize();
        while (true)
        {
            bool? isLoaded = null;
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
                    () => isLoaded = true,
                    () => isLoaded = false
                )
            );
            while (isLoaded == null)
                yield return IncreaseProgress(MaxMusicProgress);
            if (isLoaded == true)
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
            string? error = null;
            while (chart == null)
            {
                // If there is no new URL, the error of that request is shown instead.
                if (error == null)
                    Downloads.LoadPatternFile(IngameBridgeData.m_OnetimeURL ?? "", OnFailed, OnLoaded);
                while (chart == null && error == null)
                    yield return IncreaseProgress(MaxChartProgress);
                if (chart != null)
                    break;
                yield return ErrorPopup(error!, gaveUp);
                if (HasGivenUp)
                    yield break;
                error = null;
                yield return RefreshOneTimeUrl(message => error = message);
            }

            void OnFailed(string message)
            {
                error = $"{message}\n{IngameBridgeData.m_OnetimeURL}";
                Debug.LogWarning($"PT_ERROR: {error}");
            }

            void OnLoaded(string url, byte[] bytes, float seconds)
            {
                chart = bytes;
                LogChartDownload(url, bytes.Length, seconds);
            }
        }

        detail?.Text = "LOADING_SET_TXT_04".UiLocalize();
        progress = Math.Max(progress, MinFinishProgress);
        while (progress < 1)
        {
            progressDelegate?.Invoke(progress);
            yield return null;
            progress *= MathF.Pow(FinishGrowth, (float)Clock.DeltaTime * 60);
        }
        progressDelegate?.Invoke(1);
        yield return null;
        loaded(chart);
    }

    /// <summary>
    /// Increases the progress for one frame, up to a limit. Returns null, so that a routine can yield the result to
    /// wait for the next frame.
    /// </summary>
    object? IncreaseProgress(float limit)
    {
        progress = Math.Min(progress + ProgressPerSecond * (float)Clock.DeltaTime, limit);
        progressDelegate?.Invoke(progress);
        return null;
    }

    /// <summary>Logs how long the download of a chart has taken.</summary>
    static void LogChartDownload(string url, int size, float seconds)
    {
        string fileName = url[(url.LastIndexOf('/') + 1)..];
        foreach (string extension in chartExtensions)
        {
            int nameLength = fileName.IndexOf(extension, StringComparison.Ordinal);
            if (nameLength < 0)
                continue;
            PerformanceLogger.SendPerformanceLog(
                fileName[..nameLength],
                isSecureConn: true,
                size,
                (long)(seconds * 1000)
            );
            return;
        }
        Debug.LogWarning("ERROR: unknown file type");
    }
}
