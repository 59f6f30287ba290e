using System;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

/// <summary>What all view controllers share: each may fill the lists and widgets of its screen. Derive from <see cref="ViewController{T}"/>.</summary>
public abstract class ViewController : Behaviour, IDataContextProvider
{
    HeardButtons _heardButtons;

    protected static SectionManager Sections => Hub.SectionManager;
    protected static UIManager Popups => UIManager.Instance;

    /// <summary>Hears the button, if there is one, until the screen hides. Call it in <c>AboutToShow</c>.</summary>
    protected void OnClick(GenericButtonWidget? button, Action handler) => _heardButtons.Add(button, handler);

    /// <inheritdoc cref="OnClick(GenericButtonWidget?, Action)"/>
    protected void OnClick(Button? button, Action handler) => _heardButtons.Add(button, handler);

    private protected void ForgetButtons() => _heardButtons.Forget();
}
