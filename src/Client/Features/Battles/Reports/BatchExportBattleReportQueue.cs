/*
 * Works as a coroutine through Process: Init makes the folder and the entries, then each frame
 * FetchNextBattleReports asks for missing reports and ExportNextBattleReportToCSV writes what has
 * arrived, until each entry is finished and ZipAllFiles packs the folder. The lists run in
 * parallel, so an index means the same report in all of them. Callbacks from the manager move the
 * states on from Loading, and the loop only looks at the states. Process resets the lists when it
 * starts, so one object serves one export at a time.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>
/// Writes many reports: it fetches those that aren't here, makes a file of each in a new folder, and an archive of that. Only a few are
/// fetched ahead, since the client keeps no more than twenty.
/// </summary>
public class BatchExportBattleReportQueue
{
    /// <summary>
    /// Fetched reports that still wait to be written count too, not just those on their way.
    /// </summary>
    const int MaxAhead = 5;

    // An entry for each report
    readonly List<long> _ids = [];
    /// <summary>
    /// Unknown means not asked for yet, and also that a report was lost and has to be fetched
    /// again.
    /// </summary>
    readonly List<DataStatus> _networkStatuses = [];
    readonly List<DataStatus> _ioStatuses = [];
    readonly List<string> _filenames = [];
    string _outputFolderPath = "";

    public BatchExportBattleReportQueue() => Reset();

    public bool IOInProgress => _ioStatuses.Contains(DataStatus.Loading);

    /// <summary>
    /// False for an empty list, so an export without reports goes straight on to the archive.
    /// </summary>
    public bool InProgress => Enumerable.Range(0, _ids.Count).Any(index => !IsFinished(index));

    string ArchivePath => $"{_outputFolderPath}.zip";

    static BattleResultsManager Manager => BattleResultsManager.Instance;

    public void Reset()
    {
        _ids.Clear();
        _networkStatuses.Clear();
        _ioStatuses.Clear();
        _filenames.Clear();
        _outputFolderPath = "";
    }

    /// <summary>A step a frame.</summary>
    public IEnumerator Process(List<IBattleResultHeader> headers, string outputFolderPath)
    {
        yield return null;
        if (!Init(headers, outputFolderPath))
        {
            Manager.ShowFailedToExportMessageBox();
            yield break;
        }

        yield return null;
        var waiting = ScreenManager.Await();
        while (InProgress)
        {
            FetchNextBattleReports();
            ExportNextBattleReportToCSV();
            yield return null;
        }

        var isArchived = ZipAllFiles();
        yield return null;
        waiting.End();
        // A report that couldn't be fetched keeps the write state Unknown and so counts as a
        // failure here, even if the others were archived.
        if (!isArchived || _ioStatuses.Exists(static status => status != DataStatus.Done))
            Manager.ShowFailedToExportMessageBox();
        else
            Manager.ShowExportedMessageBox(ArchivePath);
    }

    bool Init(List<IBattleResultHeader> headers, string outputFolderPath)
    {
        Reset();
        _outputFolderPath = Unused(Path.Combine(outputFolderPath, BattleResultsManager.TimeName(DateTimeUtils.UtcNow)), "");
        try
        {
            Directory.CreateDirectory(_outputFolderPath);
        }
        catch (Exception exception) when (IsOfFiles(exception))
        {
            Debug.LogErrorFormat("BatchExportBattleReportQueue:ZipAllFiles() Failed to create temporary directory \"{0}\"\n{1}", _outputFolderPath, exception);
            return false;
        }

        foreach (var header in headers)
        {
            // A null header gets no entry, so later indices can differ from those in headers.
            if (header == null)
                continue;
            _ids.Add(header.ID);
            _networkStatuses.Add(DataStatus.Unknown);
            _ioStatuses.Add(DataStatus.Unknown);
            _filenames.Add("");
        }

        return true;
    }

    void FetchNextBattleReports()
    {
        for (var i = 0; i < _ids.Count; i++)
        {
            if (_networkStatuses[i] != DataStatus.Unknown)
                continue;
            // While 0 to 4 are unfinished, report 5 finds five before it and the search stops;
            // once 0 is finished it finds four and is fetched.
            if (Enumerable.Range(0, i).Count(index => !IsFinished(index)) >= MaxAhead)
                return;

            if (Manager.TryGetBattleReport(_ids[i], out _))
            {
                _networkStatuses[i] = DataStatus.Done;
                continue;
            }

            // A for loop has one i that all callbacks would share, so each takes a copy.
            var index = i;
            // Set before the call, so that an answer that comes at once isn't overwritten.
            _networkStatuses[i] = DataStatus.Loading;
            Manager.FetchBattleReport(_ids[i],
                new CallbackContainer<long>(id => SetFetched(id, index, Manager.TryGetBattleReport(id, out _)), _ => SetFetched(_ids.ElementAtOrDefault(index), index, false)));
        }
    }

    /// <summary>
    /// Drops an answer if its index is past the list or another id stands there, as can happen
    /// after Reset. A fetch that succeeds still becomes an error if the report can't be found.
    /// </summary>
    void SetFetched(long id, int index, bool isThere)
    {
        if (index < _ids.Count && _ids[index] == id)
            _networkStatuses[index] = isThere ? DataStatus.Done : DataStatus.Error;
    }

    /// <summary>Writes one file at a time.</summary>
    void ExportNextBattleReportToCSV()
    {
        // If a write ends within the call, IOInProgress is false again and the next report follows
        // in the same frame.
        for (var i = 0; i < _ids.Count && !IOInProgress; i++)
        {
            if (_networkStatuses[i] != DataStatus.Done || _ioStatuses[i] != DataStatus.Unknown)
                continue;

            // Another one has taken its place meanwhile.
            if (!Manager.TryGetBattleReport(_ids[i], out var report))
            {
                // Unknown again, so FetchNextBattleReports asks for it once more.
                _networkStatuses[i] = DataStatus.Unknown;
                continue;
            }

            var (index, id, battle) = (i, _ids[i], Manager.RetrieveBattleTargetDataFromBattleResult(report));
            _ioStatuses[i] = DataStatus.Loading;
            // Noted before the file exists, so that Unused won't give the same name to another
            // report.
            _filenames[i] = Unused(Path.Combine(_outputFolderPath, BattleResultsManager.GetDefaultFilename(battle)), ".csv");
            Manager.WriteReport(battle, _filenames[i], _ => SetWritten(DataStatus.Done), _ => SetWritten(DataStatus.Error));

            void SetWritten(DataStatus status)
            {
                if (index < _ids.Count && _ids[index] == id)
                    _ioStatuses[index] = status;
            }
        }
    }

    bool ZipAllFiles()
    {
        try
        {
            // CreateFromDirectory throws if the archive exists, while Delete does nothing if there
            // is none.
            File.Delete(ArchivePath);
            ZipFile.CreateFromDirectory(_outputFolderPath, ArchivePath);
        }
        catch (Exception exception) when (IsOfFiles(exception))
        {
            Debug.LogErrorFormat("BatchExportBattleReportQueue:ZipAllFiles() Failed to archive {0} files in \"{1}\" folder to archive file \"{2}\"\n{3}",
                _ids.Count, _outputFolderPath, ArchivePath, exception);
            return false;
        }

        try
        {
            // The archive is complete by now, so a folder that can't be deleted is logged but
            // doesn't fail the export.
            Directory.Delete(_outputFolderPath, true);
        }
        catch (Exception exception) when (IsOfFiles(exception))
        {
            Debug.LogErrorFormat("BatchExportBattleReportQueue:ZipAllFiles() Failed to cleanup \"{1}\" folder ({0} files)\n{2}", _ids.Count, _outputFolderPath, exception);
        }

        return true;
    }

    /// <summary>
    /// A failed fetch is final, as no write will follow; a fetched report is finished when its
    /// write has ended, well or badly.
    /// </summary>
    bool IsFinished(int index) => _networkStatuses[index] == DataStatus.Error
        || _networkStatuses[index] == DataStatus.Done && _ioStatuses[index] is DataStatus.Done or DataStatus.Error;

    /// <summary>Two battles can begin in the same second.</summary>
    string Unused(string path, string extension)
    {
        // If "a.csv" is taken, "a (2).csv" and then "a (3).csv" are tried; for the folder the
        // extension is empty.
        var unused = path + extension;
        for (var i = 2; File.Exists(unused) || Directory.Exists(unused) || _filenames.Contains(unused); i++)
            unused = $"{path} ({i}){extension}";
        return unused;
    }

    /// <summary>
    /// ArgumentException and NotSupportedException can come from malformed paths; exceptions of
    /// other kinds go on to the caller.
    /// </summary>
    static bool IsOfFiles(Exception exception) => exception is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException;
}
