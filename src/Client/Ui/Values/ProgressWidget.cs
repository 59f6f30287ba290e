/*
 * Hands the context's progress to an inner bar and sets an animator's icon and progress from the
 * same context. OnEnabled prepares the animator parameters that SetWidgetData needs, then draws a
 * context that is already there.
 */
namespace Vantro.Client.UI;

/// <summary>A bar with an icon that tells what kind of progress it is.</summary>
public class ProgressWidget : Widget<IProgressProviderState>, IDataContextProvider
{
    /// <summary>
    /// A state of -1 leaves the icon parameter as it was.
    /// </summary>
    const int NoState = -1;

    [Stored] ProgressBarWidget _progress;
    [Stored] Animator _progressBarAnimator;
    [Stored] bool _hideIfMaxValueIsZero;

    AnimatorParameterInfo _progressBarIconParam;
    AnimatorParameterInfo _progressBarProgressParam;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _progressBarIconParam = new AnimatorParameterInfo(_progressBarAnimator, "IconState", true);
        _progressBarProgressParam = new AnimatorParameterInfo(_progressBarAnimator, "Progress", true);

        if (m_context != null)
            SetWidgetData();
    }

    protected override void OnDidBindContext() => _progress.Present(this, m_context.Progress);

    protected override void OnAboutToReleaseContext()
    {
        _progress.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        if (m_context.ProgressState != NoState)
            _progressBarAnimator.SetParameter(_progressBarIconParam, m_context.ProgressState);
        _progressBarAnimator.SetParameter(_progressBarProgressParam, (float)m_context.Progress.NormalizedValue);
        // Switches the whole widget, not just the bar: with the option on, a maximum of 0 hides it
        // and any other shows it.
        SceneObject.SetActive(!_hideIfMaxValueIsZero || m_context.Progress.MaxValue != 0);
    }
}
