/*
 * Paints a whole group of graphics in one colour and keeps that colour in the group.
 * RefreshAllColours later paints the groups again from what they hold, going through SetColour, so
 * a repaint meets the same checks and warnings.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>Colours groups of graphics by their number.</summary>
public class MultiImageColourSetter : Behaviour
{
    [Stored] MultiImageObject[] _images = [];

    /// <param name="suppressWarnings">Says nothing about a group that isn't there or has gaps.</param>
    public void SetColour(int index, Color colour, bool suppressWarnings)
    {
        if (index >= _images.Length)
        {
            Warn($"Trying to set colour of {colour} on index {index} but there are only {_images.Length} objects in the array. Please check the number of objects in the {Name} object.");
            return;
        }

        var group = _images[index];
        if (group.Images.Length == 0)
            Warn($"Trying to set a colour on the group of images in {Name} but there are no images assigned. Please check the full data objects in the array.");

        // Kept before anything is painted and even when the group is empty; the group is a class
        // instance, so the entry in the array itself changes.
        group.ColourForGroup = colour;
        for (var i = 0; i < group.Images.Length; i++)
        {
            // A gap doesn't stop the loop: with a, null, c the first and the third are painted,
            // and position 1 is reported.
            if (group.Images[i] != null)
                group.Images[i].Color = colour;
            else
                Warn($"Null reference in the multi image object with description {group.Description} in the array on {Name} – please check the images array in that object for gaps! The position is {i}.");
        }

        void Warn(string message)
        {
            if (!suppressWarnings)
                Debug.LogError(message);
        }
    }

    public void RefreshAllColours(bool suppressWarnings)
    {
        for (var i = 0; i < _images.Length; i++)
            SetColour(i, _images[i].ColourForGroup, suppressWarnings);
    }
}

[Serializable]
public class MultiImageObject
{
    [Stored] public string Description = "";
    [Stored] public Graphic[] Images = [];
    [Stored] public Color ColourForGroup = Color.White;
}
