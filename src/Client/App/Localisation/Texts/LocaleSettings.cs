using System.Collections.Generic;
using System.Text;

namespace Vantro.Client.UI;

/// <summary>The texts of one feature, made from its naming rules, so that they can be listed for translators.</summary>
public abstract class LocaleSettings : SettingsAsset
{
    // Texts of this category belong to content of the server and are translated there.
    const string ServerCategory = "entity";

    public virtual void GenerateIds()
    {
        var message = "";
        if (!GenerateIdsInternal(ref message))
            Debug.LogErrorFormat("ID generation failed on {0}: {1}", Name, message);
    }

    public virtual void CopyIdsToClipboard()
    {
        var exportResult = "";
        if (!ExportIdsInternal(ref exportResult))
            Debug.LogErrorFormat("Can't copy IDs from {0} to clicboard:\n{1}", Name, exportResult);
    }

    protected virtual bool GenerateIdsInternal(ref string message)
    {
        message = "Generation not supported at runtime!";
        return false;
    }

    protected virtual bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "Export not supported at runtime!";
        return false;
    }

    protected static void AddHeaderToTable(StringBuilder builder) => builder.AppendLine("Tag,Section,Description,English");

    protected static void AddLineToTable(StringBuilder builder, LocaleTextContext context, string englishText, string description)
    {
        if (context.Category != ServerCategory)
            AddRow(builder, context.Identifier, context.Category, description, englishText);
    }

    /// <summary>Adds a row for each value, whose number and name fill the places of id and description.</summary>
    protected static void AddLinesToTable<T>(StringBuilder builder, LocaleTextContext context, string description, IList<T> values)
    {
        if (context.Category == ServerCategory)
            return;

        for (var i = 0; i < values.Count; i++)
            AddRow(builder, string.Format(context.Identifier, i), context.Category, string.Format(description, values[i]), "");
    }

    static void AddRow(StringBuilder builder, params string[] cells) =>
        builder.AppendLine('"' + string.Join("\",\"", cells) + '"');
}
