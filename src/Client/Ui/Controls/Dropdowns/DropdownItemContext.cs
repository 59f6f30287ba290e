#nullable disable
using System;
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

public class DropdownItemContext
{
    /// <summary>The text id of its label.</summary>
    public string LabelKeyIdentifier;
    public int Index;
    public ToggleGroup ToggleGroup;

    /// <summary>Called with the index when the item is switched on.</summary>
    public Action<int> OnValueChanged;
}
