using System;
using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.Client.UI;

[NotBuilt]
public class TextSuggestionListWidgetContext
{
    public Action<string> OnTextSuggestionButtonPressed;
    public string CurrentTypedText { get; set; }
    public List<int> SuggestionIndices { get; } = new();
}
