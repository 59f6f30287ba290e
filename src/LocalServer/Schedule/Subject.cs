using System.Globalization;

namespace Orvex.LocalServer.Schedule;

/// <summary>What something falls due for: the number of a fleet or a battle, somebody's id, or several in a text.</summary>
internal readonly record struct Subject(string Text)
{
    public long Id => long.Parse(Text, CultureInfo.InvariantCulture);

    public static implicit operator Subject(string text) => new(text);

    public static implicit operator Subject(long id) => new(id.ToString(CultureInfo.InvariantCulture));

    public static implicit operator string(Subject subject) => subject.Text;

    public override string ToString() => Text;
}
