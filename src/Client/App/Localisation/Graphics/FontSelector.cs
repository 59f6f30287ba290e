namespace Vantro.Client.UI;

/// <summary>Lets an animation pick the font of the label beside it.</summary>
public class FontSelector : Behaviour
{
    /// <summary>A number that animations can move; its whole part counts.</summary>
    [Stored] float _selectedFontIndex;
    [Stored] string[] _fonts = [];

    int _setFontIndex;

    public Label? Target => GetComponent<Label>();

    protected override void OnUpdate()
    {
        var index = (int)_selectedFontIndex;
        if (index == _setFontIndex)
            return;

        _setFontIndex = index;
        if (index >= 0 && index < _fonts.Length)
            Target!.Font = _fonts[index];
        else
            Debug.LogError("Font index out of range", this);
    }
}
