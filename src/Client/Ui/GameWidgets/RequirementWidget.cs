/*
 * Drives the animator's "Status" number from the bound requirement: 1 if met, 0 if not, and -1
 * once cleared, which keeps "no data" apart from "not met".
 */
namespace Vantro.Client.UI;

/// <summary>Whether something is so that has to be.</summary>
public class RequirementWidget<T> : Widget<T> where T : IRequirementData
{
    static readonly int StatusHash = NameHash.Of("Status");

    [Stored] Animator _statusAnimator;

    protected override void SetWidgetData() => ShowStatus(m_context.IsMet ? 1 : 0);

    protected override void ClearWidgetData() => ShowStatus(-1);

    void ShowStatus(int status)
    {
        _statusAnimator.SetIntegerSafe(StatusHash, status);
    }
}
