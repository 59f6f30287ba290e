/*
 * Builds one line of text per summary, with its message beneath if there is one, and stores the
 * whole under the given name with the extension changed to .txt.
 */
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace Halvane.Tessaro;

/// <summary>Writes how tests went into a file that people read.</summary>
public static class SessionSummaryPublisher
{
    public const string Folder = "Tessaro";

    /// <returns>The path of the file.</returns>
    public static string Finish(IEnumerable<TestResultSummary> summaries, string outputFilename) =>
        new DiskAccessor(Folder).WriteToDisk(Write(summaries), Path.ChangeExtension(outputFilename, ".txt"));

    public static string Write(IEnumerable<TestResultSummary> summaries)
    {
        var text = new StringBuilder();
        foreach (var summary in summaries)
        {
            var indent = summary.ParentName == "" ? "" : "\t";
            var runs = summary.NumberOfSuccesses + summary.NumberOfFailures;
            // Without failures it is 100, which also keeps zero runs out of the division; 3
            // successes and 1 failure give 300.0 / 4 = 75.
            var passed = summary.NumberOfFailures == 0 ? 100 : summary.NumberOfSuccesses * 100.0 / runs;
            text.Append($"{indent}{summary.TestName} {summary.NumberOfSuccesses}/{runs} ({passed:n0} %) passed\n");
            if (summary.SummaryMessage != null)
                text.Append($"{indent}\t{summary.SummaryMessage}\n");
        }

        return text.ToString();
    }
}
