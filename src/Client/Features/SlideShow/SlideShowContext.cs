using System;
using System.Collections.Generic;

namespace Vantro.Orvex.SlideShow;

/// <summary>Pictures with a text each, which a new player taps through.</summary>
[Serializable]
public class SlideShowContext
{
    [Stored(Optional = true)] public List<Slide> Slides = new();

    /// <summary>Whether the rest of the game is fetched meanwhile.</summary>
    [Stored] public bool DoBulkDownload;

    /// <summary>All must hold before the last slide can be left.</summary>
    public List<Func<bool>> CanFinishActions { get; } = new(1);

    [Serializable]
    public class Slide
    {
        [Stored] public AssetBundleResource Image = new();
        [Stored] public LocaleTextContext Text = new();

        /// <summary>Null until the picture is there.</summary>
        public Sprite? ImageReference { get; set; }
    }
}
