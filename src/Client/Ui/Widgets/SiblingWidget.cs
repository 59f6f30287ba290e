namespace Vantro.Client.UI;

/// <summary>A widget that takes turns with others of its class on the same object.</summary>
public abstract class SiblingWidget<TWidget, TContext> : Widget<TContext> where TWidget : SiblingWidget<TWidget, TContext>
{
    [Stored] bool _enableSiblingController;

    SiblingController<TWidget>? _siblingController;

    protected override void OnCreated()
    {
        if (_enableSiblingController)
            _siblingController = new SiblingController<TWidget>((TWidget)this, ActOnSibling);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (_siblingController != null)
            _siblingController.selfEnabled = true;
    }

    /// <summary>Called for each that is switched off because this one came on.</summary>
    protected virtual void ActOnSibling(TWidget siblingWidget)
    {
    }
}
