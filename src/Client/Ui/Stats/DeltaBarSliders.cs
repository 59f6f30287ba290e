/*
 * Draws a value and its change with two sliders. For shares within the whole, the base slider
 * takes the smaller of old and new and the delta slider the larger, so the strip between them
 * shows the change: 0.6 falling by 0.2 gives 0.4 and 0.6. A rise past the end hides the base and
 * fills the delta slider in a colour of its own.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>Two sliders, one over the other.</summary>
public class DeltaBarSliders : DeltaBar
{
    [Stored] Slider _baseSlider;
    [Stored] Slider _deltaSlider;
    [Stored] Image _deltaImg;
    [Stored(Optional = true)] Image? _deltaImgGlow;

    public override void RenderValue(float pNormalisedValue, float pDelta)
    {
        var (value, change) = (pNormalisedValue, pDelta);
        if (!IsShare(value))
            change = Math.Clamp(value + change, 0, 1);

        var isOver = value <= 1 && value + change > 1;
        // Set on each call, so that the base returns after a rise past the end had hidden it.
        _baseSlider.SceneObject.SetActive(!isOver);
        ShowFill(_baseSlider, value != 0);
        ShowFill(_deltaSlider, change != 0 || value != 0);
        if (isOver)
        {
            _deltaSlider.Value = _deltaSlider.Max;
            Colour(_overColour);
            return;
        }

        Set(_baseSlider, Math.Min(value, value + change));
        Colour(change > 0 ? _positiveColour : change < 0 ? _negativeColour : Hidden);
        // Without a change the slider keeps its last value, but its image has just been made
        // transparent.
        if (change != 0)
            Set(_deltaSlider, Math.Max(value, value + change));
    }

    void Colour(Color colour)
    {
        _deltaImg.Color = colour;
        if (_deltaImgGlow != null)
            _deltaImgGlow.Color = colour;
    }

    static void ShowFill(Slider slider, bool visible)
    {
        if (slider.Fill != null)
            slider.Fill.SceneObject.SetActive(visible);
    }

    /// <summary>
    /// Maps a share onto the slider's own range: 0.25 between 0 and 200 gives 50.
    /// </summary>
    static void Set(Slider slider, float share) => slider.Value = slider.Min + (slider.Max - slider.Min) * Math.Clamp(share, 0, 1);
}
