namespace Vantro.Client.UI;

/// <summary>A thing of the game as a small icon in its own colour. Both stand under one name in content/resources/Signs.xml and SignColours.xml.</summary>
public abstract class SignWidget<T> : Widget<T>
{
    [Stored] ImageSelector _icon;
    [Stored] ColourSelector _colour;

    protected ImageSelector Icon => _icon;

    /// <summary>The name that both have.</summary>
    protected abstract string Sign { get; }

    protected override void OnDidBindContext()
    {
        _icon.Identifier = Sign;
        _colour.Identifier = Sign;
    }
}
