using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Loads what a screen has to wait for, and tells how far it is.</summary>
public sealed partial class LoadingCommon : Component
{
    /// <summary>How fast the bar grows, and how far while the song and while the chart is loaded.</summary>
    const float ProgressPerSecond = 0.000633f * 60;
    const float MaxMusicProgress = 0.633f;
    const float MaxChartProgress = 0.886f;

    /// <summary>In the end it runs ever faster: so much further with each 60th of a second.</summary>
    const float FinishGrowth = 1.2f;
    const float MinFinishProgress = 0.05f;

    static readonly string[] chartExtensions = [".bytes", ".orrik"];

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
    ) => Run(LoadSongAndChart(gameMode, progressDetailLabel, loaded, gaveUp));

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
        for (
            progress = Math.Max(progress, MinFinishProgress);
            progress < 1;
            progress *= MathF.Pow(FinishGrowth, (float)Clock.DeltaTime * 60)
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
    object? IncreaseProgress(float limit)
    {
        progress = Math.Min(progress + ProgressPerSecond * (float)Clock.DeltaTime, limit);
        progressDelegate?.Invoke(progress);
        return null;
    }

    static void LogChartDownload(string url, int size, float seconds)
    {
        string fileName = url[(url.LastIndexOf('/') + 1)..];
        if (
            chartExtensions
                .Select(nameLength => fileName.IndexOf(nameLength, StringComparison.Ordinal))
                .FirstOrDefault(static at => at >= 0, -1)
            is >= 0
                and var end
        )
            PerformanceLogger.SendPerformanceLog(fileName[..end], isSecureConn: true, size, (long)(seconds * 1000));
        else
            Debug.LogWarning("ERROR: unknown file type");
    }
}
