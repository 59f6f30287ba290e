namespace Vantro.Orvex.SectionChange;

/// <summary>What a button does that leads to another part of the game.</summary>
public interface ISectionChangeAction
{
    /// <summary>The key that does the same.</summary>
    InputAction? InputAction { get; }

    void Execute(object context);
    bool CanExecute(object context);

    /// <summary>What the button's badge counts.</summary>
    PipTypeFilter GetPipType();
}
