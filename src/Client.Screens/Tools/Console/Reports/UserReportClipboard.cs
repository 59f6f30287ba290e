/*
 * Lays out a report as text: summary and description, then the entries named in
 * CustomMetadataKeys, then the other device data. The text is built anew at each call of ToString,
 * so the clipboard gets the report as it is at that moment.
 */
using System.Linq;
using System.Text;

namespace Vantro.Client.Tools;

/// <summary>A report as text, to be pasted wherever faults are gathered.</summary>
public sealed class UserReportClipboard(UserReport userReport)
{
    public const string Instance = "Server Instance";
    public const string Stack = "Server Stack";
    public const string Version = "Version";
    public const string Link = "Kestra Bug Link";

    /// <summary>What everybody looks for first.</summary>
    static readonly string[] CustomMetadataKeys = [Instance, Stack, Version, Link];

    public void CopyReportToClipboard() => Clipboard.Text = ToString();

    public override string ToString()
    {
        // Without a description field, Find returns a default pair whose Value is null, and Append
        // adds nothing for null.
        var text = new StringBuilder($"Summary: {userReport.Summary}\n\nDescription: ")
            .Append(userReport.Fields.Find(static field => field.Name == UserReport.DescriptionField).Value).Append("\n\n");
        // Lines follow the order of DeviceMetadata, not that of the keys. Names may repeat: three
        // entries called "Error" give three lines in the second part.
        foreach (var (name, value) in userReport.DeviceMetadata.Where(static entry => CustomMetadataKeys.Contains(entry.Name)))
            text.Append(name).Append(": ").Append(value).Append('\n');
        text.Append("\n\nDevice Data:\n\n");
        foreach (var (name, value) in userReport.DeviceMetadata.Where(static entry => !CustomMetadataKeys.Contains(entry.Name)))
            text.Append(name).Append(": ").Append(value).Append('\n');
        return text.Append('\n').ToString();
    }
}
