using System.Globalization;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Looks as its variables say, whoever changes them.</summary>
public sealed class SharedMark : Behaviour
{
    [Stored] IntVariable _number;
    [Stored] Vector2Variable _place;

    /// <summary>Degrees by which the mark is turned.</summary>
    [Stored] Vector3Variable _turn;
    [Stored] Vector4Variable _color;
    [Stored] Label _label;
    [Stored] Graphic _mark;

    protected override void OnUpdate()
    {
        _label.Text = _number.Value.ToString(CultureInfo.InvariantCulture);
        var (mark, color) = ((RectTransform)_mark.Transform, _color.Value);
        mark.AnchoredPosition = _place.Value;
        mark.LocalRotation = Turns.FromDegrees(_turn.Value);
        _mark.Color = new Color(color.X, color.Y, color.Z, color.W);
    }

    /// <summary>All that look at the same variables follow.</summary>
    public void Draw()
    {
        _number.Value++;
        _place.Value = new Vector2(SharedDice.Range(-40f, 40f), SharedDice.Range(-14f, 14f));
        _turn.Value = new Vector3(0, 0, SharedDice.Range(-60f, 60f));
        _color.Value = new Vector4(SharedDice.Range(0.3f, 1f), SharedDice.Range(0.3f, 1f), SharedDice.Range(0.3f, 1f), 1);
    }
}
