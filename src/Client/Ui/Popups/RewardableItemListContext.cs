#nullable disable
using System;
using System.Collections;

namespace Vantro.Client.UI;

/// <summary>Things that the player can get or has got, with a title and a way back.</summary>
public sealed class RewardableItemListContext<T> : ITitle, IBackButtonContext
{
    public IList RewardableItemList;

    public LocaleTextContext Title { get; set; }
    public LocaleTextContext Narrative { get; set; }
    public GenericButtonContext ButtonContext { get; set; }
    public Action OnBackButtonClicked { get; set; }
}
