/*
 * Shows or hides a row's background by the parity of its sibling index. That is worked out anew on
 * start, on enable and whenever a context is bound or released; the context itself is not read.
 */
namespace Vantro.Client.UI;

/// <summary>Gives every other row of a list a background.</summary>
public class LineBackgroundToggler : Behaviour, IDataContextReceiver
{
    static readonly int ShowBackgroundHash = NameHash.Of("ShowBackground");

    [Stored(Optional = true)] Animator? _animator;
    [Stored] SceneObject _backgroundObject;
    [Stored] bool _inverted;

    public IDataContextProvider? DataProvider => null;
    public object? Context => null;

    protected override void OnStarted() => EvaluateAndSetBackground();

    protected override void OnEnabled() => EvaluateAndSetBackground();

    public void BindDataContext(IDataContextProvider? provider, object? dataContext) => EvaluateAndSetBackground();

    public void ReleaseDataContext() => EvaluateAndSetBackground();

    public void EvaluateAndSetBackground()
    {
        // Reads as (index is even) != _inverted: row 0 shows it and row 1 does not, and _inverted
        // swaps them.
        var show = Transform.SiblingIndex % 2 == 0 != _inverted;
        _backgroundObject.SetActive(show);
        if (_animator != null)
            _animator.SetBoolSafe(ShowBackgroundHash, show);
    }
}
