using System;

namespace Vantro.Client.UI;

/// <summary>What all view controllers share: each may fill the lists and widgets of its screen. Derive from <see cref="ViewController{T}"/>.</summary>
public abstract class ViewController : UiBehaviour, IDataContextProvider
{
    HeardNews _heardWhileShown;
    HeardNews _heardWhileBound;
    bool _isBinding;
    bool _isShowing;

    ref HeardNews Heard => ref (_isBinding ? ref _heardWhileBound : ref _heardWhileShown);

    /// <summary>Called in <c>AboutToShow</c>, <c>Hear</c> lasts until the screen hides, and in <c>OnDidBindCanvasContext</c> until the context goes.</summary>
    protected sealed override void KeepHeard(IListeners joined, Delegate listener)
    {
        if (_isBinding || _isShowing)
            Heard.Keep(joined, listener);
        else if (IsBeingEnabled)
            base.KeepHeard(joined, listener);
        else
            KeepAtOtherTimes(joined, listener);
    }

    private protected virtual void KeepAtOtherTimes(IListeners joined, Delegate listener) => _heardWhileShown.Keep(joined, listener);

    private protected void ForgetShow() => _heardWhileShown.Forget();

    private protected void ForgetContext() => _heardWhileBound.Forget();

    private protected void TellOfShow(Action show)
    {
        _isShowing = true;
        try
        {
            show();
        }
        finally
        {
            _isShowing = false;
        }
    }

    /// <summary>Runs what a new context asks for. The screen's other parts get theirs, whatever happens here.</summary>
    private protected void Bind(Action bind)
    {
        _isBinding = true;
        OneByOne.Try(this, "when its screen got something to show", _ => bind());
        _isBinding = false;
    }
}
