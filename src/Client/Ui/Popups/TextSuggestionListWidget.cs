using Vantro.Client.Core;

namespace Vantro.Client.UI;

[NotBuilt]
public class TextSuggestionListWidget : Widget<TextSuggestionListWidgetContext>
{
}
