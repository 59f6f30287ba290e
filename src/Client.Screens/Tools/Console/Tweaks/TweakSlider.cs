using System.ComponentModel.DataAnnotations;
using System.Globalization;
using System.Reflection;

namespace Vantro.Client.Tools;

/// <summary>Changes a number of a living object, within the range that its field names.</summary>
public sealed class TweakSlider : Behaviour
{
    [Stored] Label _label;
    [Stored] Label _value;
    [Stored] Slider _slider;

    FieldInfo? _field;
    object? _component;

    protected override void OnCreated() => _slider.Changed.Add(Change);

    public void SetData(FieldInfo field, object component)
    {
        if (field.GetCustomAttribute<RangeAttribute>() is not { } range)
            return;

        (_field, _component) = (field, component);
        var value = (float)field.GetValue(component)!;
        SceneObject.Name = _label.Text = $"{(component is EngineObject made ? made.Name : component.GetType().Name)} - {field.Name}";
        _value.Text = value.ToString(CultureInfo.CurrentCulture);
        // The old value may lie outside of the new limits, and nobody has changed it.
        _field = null;
        (_slider.Min, _slider.Max) = (Limit(range.Minimum), Limit(range.Maximum));
        _slider.SetQuietly(value);
        _field = field;
    }

    static float Limit(object limit) => System.Convert.ToSingle(limit, CultureInfo.InvariantCulture);

    void Change(float value)
    {
        if (_field == null)
            return;

        _field.SetValue(_component, value);
        _value.Text = $"{value:N2}";
    }
}
