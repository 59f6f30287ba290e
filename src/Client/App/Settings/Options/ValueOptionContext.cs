namespace Vantro.Orvex.GameSettings;

/// <summary>A row that shows a value, asked for whenever it is drawn.</summary>
public abstract class ValueOptionContext<T> : OptionContext
{
    public SafeAction<T> SetCallback { get; set; } = new();
    public SafeFunc<T> GetCallback { get; set; } = new();

    /// <summary>Shared by the rows of one selection, which change together.</summary>
    public SafeAction ChangedCallback { get; set; } = new();
}

public class TextOptionContext : ValueOptionContext<string>
{
    public override OptionType Type => OptionType.Text;
}

public class ToggleOptionContext : ValueOptionContext<bool>
{
    public override OptionType Type => OptionType.Toggle;
}

public class SliderOptionContext : ValueOptionContext<float>
{
    public override OptionType Type => OptionType.Slider;
    public bool WholeNumbers { get; set; }
    public float Min { get; set; }
    public float Max { get; set; }

    /// <summary>The words among which the slider chooses, if there are any.</summary>
    public LocaleTextContext[]? LocalizedValues { get; set; }
}

/// <summary>One choice of several. It is on when the value is its index.</summary>
public class SelectionItemOptionContext : ValueOptionContext<int>
{
    public override OptionType Type => OptionType.Selection;
    public int Index { get; set; }
}

public class ButtonAndTextOptionContext : ValueOptionContext<string>
{
    public override OptionType Type => OptionType.ButtonAndText;
    public SafeAction Callback { get; set; } = new();
    public required GenericButtonContext ButtonContext { get; set; }
}
