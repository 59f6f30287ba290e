/*
 * Shows one suggestion as a button, whose click hands the text on view to the console controller.
 */
namespace Vantro.Client.Tools;

/// <summary>A member that the line can go on with; its colour tells the kind.</summary>
public class AutoSuggestItem : DevConsoleElement
{
    [Stored] Label _itemName;
    [Stored] Button _itemButton;
    [Stored] Graphic _foregroundImage;
    [Stored] Color _behaviourColour = Color.White;
    [Stored] Color _fieldColour = Color.White;
    [Stored] Color _propertyColour = Color.White;
    [Stored] Color _methodColour = Color.White;

    /// <summary>
    /// Label and controller are read at the click, not now, so both may be set after creation, but
    /// the controller must be there before the first click.
    /// </summary>
    protected override void OnCreated() => _itemButton.Clicked.Add(() => ConsoleController.ProcessAutoSuggestActivation(_itemName.Text));

    public void SetData(string newText, AutoSuggestItemType type)
    {
        _itemName.Text = newText;
        // METHOD has no case of its own and takes the last colour.
        _foregroundImage.Color = type switch
        {
            AutoSuggestItemType.BEHAVIOUR => _behaviourColour,
            AutoSuggestItemType.FIELD => _fieldColour,
            AutoSuggestItemType.PROPERTY => _propertyColour,
            _ => _methodColour
        };
    }
}
