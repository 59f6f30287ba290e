/*
 * Collects failures in the order they arrive and turns them into text. OnAssetValidationFail
 * stores each one, under the type set by OverrideType if there is one; DescribeFailures writes the
 * bare list, and CreateValidationReport puts the banner above it.
 */
using System;
using System.Collections.Generic;
using System.Text;

namespace Vantro.Client.Tools;

/// <summary>Gathers what checks find, and makes a text of it with a heading for each run of one type.</summary>
public sealed class OrvexValidationReporter
{
    const string Header = """

          (  )   (   )  )   (  )   (   )  )   (  )  (   )  )  (  )
           ) (   )  (  (     ) (   )  (  (     ) (  )  (  (    ) (
           _   ___ ___ ___ _____  __   ___   _    ___ ___   _ _____ ___ ___  _  _
          /_\ / __/ __| __|_   _| \ \ / /_\ | |  |_ _|   \ /_\_   _|_ _/ _ \| \| |
         / _ \\__ \__ \ _|  | |    \ V / _ \| |__ | || |) / _ \| |  | | (_) | .` |
        /_/ \_\___/___/___| |_|     \_/_/ \_\____|___|___/_/ \_\_| |___\___/|_|\_|
                              R  E  P  O  R  T

        """;

    const string SectionFormat = "\n----------------------\n{0}\n----------------------\n\n";

    readonly List<ValidationFail> _failures = [];
    Type? _overrideType;

    /// <summary>
    /// The override is applied when the failure is stored, so changing it later leaves earlier ones
    /// alone.
    /// </summary>
    public void OnAssetValidationFail(Type type, string message, EngineObject? o) => _failures.Add(new ValidationFail(o, _overrideType ?? type, message));

    /// <summary>What follows counts as of this type; null ends that.</summary>
    public void OverrideType(Type? type) => _overrideType = type;

    public int GetFailCount() => _failures.Count;

    public string CreateValidationReport() => $"{Header}\n{DescribeFailures()}";

    public string DescribeFailures()
    {
        var text = new StringBuilder();
        Type? last = null;
        foreach (var (o, type, message) in _failures)
        {
            // Compares with the previous failure only: types A, A, B, A give three headings, so
            // callers that want one for each type must add them sorted.
            if (type != last)
                text.AppendFormat(SectionFormat, type.Name);
            text.Append("OBJECT: ").Append(o != null ? o.Name : "").Append("  REASON: ").Append(message).Append('\n');
            last = type;
        }

        return text.ToString();
    }
}
