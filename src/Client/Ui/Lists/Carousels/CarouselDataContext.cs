using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>The items of a carousel, and who hears of what happens to them.</summary>
public class CarouselDataContext
{
    public List<SortFunction>? SortFunctions;
    public Action<object?, bool>? OnItemChanged;
    public Action<object?>? OnItemActivated;

    public CarouselDataContext() : this(Array.Empty<object>())
    {
    }

    public CarouselDataContext(IList data) => Data = data;

    public IList Data { get; set; }
}
