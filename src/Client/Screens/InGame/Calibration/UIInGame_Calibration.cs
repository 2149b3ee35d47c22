using Orrik.Host;

namespace Velmora;

/// <summary>Guides the player through the measurement of the timing offset, and lets them adjust the result.</summary>
public sealed partial class UIInGame_Calibration : Component
{
    const int MaxOffset = 200;
    const int OffsetStep = 10;

    int m_NowCalibration;
    Action? m_StartButtonClickedCallBack;
    Action<int>? m_OnRetry;
    Action<int>? m_OnExit;

    /// <summary>Sets the actions for the end of the measurement. Both receive the offset in milliseconds.</summary>
    /// <param name="onRetry">Called when the player wants to repeat the measurement.</param>
    /// <param name="onExit">Called when the player accepts an offset.</param>
    public void SetCallBacks(Action<int> onRetry, Action<int> onExit)
    {
        m_OnRetry = onRetry;
        m_OnExit = onExit;
    }

    public void SetCalibrationValue(int value)
    {
        m_NowCalibration = value;
        syncMeter.Show(0);
    }

    /// <summary>Shows the button with which the player starts the measurement.</summary>
    public void OpenStartSequence(Action callback)
    {
        m_StartButtonClickedCallBack = callback;
        ShowOnly(startPanel);
    }

    public void SetSyncMeter(int ms) => syncMeter.Show(ms);

    /// <summary>Asks the player to keep tapping, after the first part of the measurement.</summary>
    public void CalibrationMessageStart() => ShowOnly(keepTappingPanel);

    /// <summary>Shows the meter again, for the second part of the measurement.</summary>
    public void CalibrationMessageEnd()
    {
        ShowOnly(meterPanel);
        syncMeter.Show(0);
    }

    public void ShowResult(int value)
    {
        ShowOnly(resultPanel);
        m_NowCalibration = value;
        resultMeter.Show(value);
    }

    void OnStartButtonClicked()
    {
        ShowOnly(meterPanel);
        m_StartButtonClickedCallBack?.Invoke();
    }

    void OnResultTextExplainConfirmButtonClicked() => resultTextExplain.Object.Active = false;

    void OnSlowerButtonClicked() => AddCalibration(OffsetStep);

    void OnFasterButtonClicked() => AddCalibration(-OffsetStep);

    void AddCalibration(int change)
    {
        m_NowCalibration = Math.Clamp(m_NowCalibration + change, -MaxOffset, MaxOffset);
        resultMeter.Show(m_NowCalibration);
    }

    void OnRetryButtonClicked() =>
        WebRequest2.UI.ShowChoice(
            Retry,
            () =>
            {
                ShowOnly(null);
                m_OnRetry?.Invoke(m_NowCalibration);
            }
        );

    void OnApplyDefaultButtonClicked() => WebRequest2.UI.ShowChoice(Default, () => m_OnExit?.Invoke(0));

    void OnApplyAndExitButtonClicked() => WebRequest2.UI.ShowChoice(Apply, () => m_OnExit?.Invoke(m_NowCalibration));
}
