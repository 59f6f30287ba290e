namespace Vantro.Client.UI;

/// <summary>The name of a control that shows only an icon. The mouse reads it by resting there; a click does what the control does.</summary>
public class Hint : Behaviour
{
    [Stored] LocaleTextContext _words = new();

    /// <summary>What that is, where the name alone doesn't tell.</summary>
    [Stored(Optional = true)] LocaleTextContext? _more;

    public LocaleTextContext Words { get => _words; set => _words = value; }
    public LocaleTextContext? More => _more;
}
