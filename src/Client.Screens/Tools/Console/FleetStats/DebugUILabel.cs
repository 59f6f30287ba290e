namespace Vantro.Orvex.Officers.QATools;

/// <summary>What something is called, and how much it is.</summary>
public class DebugUILabel : Behaviour
{
    [Stored] Label _label1;
    [Stored] Label _label2;

    public void BindData(string label1, object? label2) => (_label1.Text, _label2.Text) = (label1, System.FormattableString.Invariant($"{label2}"));
}
