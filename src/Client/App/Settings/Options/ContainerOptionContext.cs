using System.Collections.Generic;

namespace Vantro.Orvex.GameSettings;

/// <summary>Rows that are shown together.</summary>
public class ContainerOptionContext : OptionContext
{
    readonly List<OptionContext> _children = new();

    public override OptionType Type => OptionType.Container;

    /// <summary>Shown while the container is open.</summary>
    public LocaleTextContext? TitleContext { get; set; }

    public IReadOnlyList<OptionContext> Children => _children;

    public void AddChild(OptionContext child)
    {
        _children.Add(child);
        child.Parent = this;
    }

    public void RemoveChild(OptionContext child)
    {
        _children.Remove(child);
        child.Parent = null;
    }
}

/// <summary>The screen itself.</summary>
public class RootOptionContext : ContainerOptionContext
{
    public override OptionType Type => OptionType.Root;

    public override ContainerOptionContext? Parent
    {
        get => null;
        set { }
    }
}

/// <summary>A row that opens more rows.</summary>
public class CategoryOptionContext : ContainerOptionContext
{
    public override OptionType Type => OptionType.Category;

    /// <summary>Beside the name; null for nothing.</summary>
    public LocaleTextContext? ValueContext { get; set; }
    public SafeAction<CategoryOptionContext> Callback { get; set; } = new();
}
