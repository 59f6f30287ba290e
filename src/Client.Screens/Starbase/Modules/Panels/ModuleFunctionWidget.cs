namespace Vantro.Orvex.Starbase;

/// <summary>A place for what a module can do. Its words and its button stay as the template has them until it is emptied.</summary>
public class ModuleFunctionWidget : Widget<ModuleDataContext>
{
    [Stored] TextLocalizer _name;
    [Stored] Button _button;
    [Stored(Optional = true)] TextLocalizer? _buttonLabel;
    [Stored(Optional = true)] TextLocalizer? _description;
    [Stored(Optional = true)] ImageSelector? _icon;

    protected override void OnDidBindContext() => OnClick(_button, OnClick);

    protected override void ClearWidgetData()
    {
        foreach (var label in new[] { _name, _description, _buttonLabel })
        {
            if (label != null)
                label.ClearIdentifierParams();
        }

        _button.Interactable = false;
        if (_icon != null)
            _icon.ClearIdentifierParams();
    }

    protected virtual void OnClick()
    {
    }
}
