using System;

namespace Vantro.Client.Tools;

/// <summary>Writes names into one line, and follows the list that holds them.</summary>
[Serializable]
public sealed class ListedNames : SerializableWidget<ReactiveList<string>>
{
    [Stored] Label line = null!;

    protected override void SetWidgetData() => line.Text = m_context.Count == 0 ? "Nobody" : string.Join(", ", m_context);
}
