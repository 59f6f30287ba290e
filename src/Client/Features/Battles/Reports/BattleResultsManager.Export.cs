using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Text;

namespace Vantro.Orvex.BattleResults;

/// <summary>Reports as files: one, or many in an archive.</summary>
public partial class BattleResultsManager
{
    const string Extension = "csv";
    const int LongestPath = 1000;

    static readonly UTF8Encoding WithoutMark = new(false);

    /// <summary>Names the file, without a folder and an extension.</summary>
    public static string GetDefaultFilename(BattleTargetData battleTargetData) => TimeName(battleTargetData.Time);

    internal static string TimeName(DateTime time) => time.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture);

    /// <summary>Asks for a file first.</summary>
    public void ExportBattleReportToCSV(BattleTargetData battleTargetData, CallbackContainer<long>? callbacks)
    {
        AskForPath(Path.Combine(AppInfo.DataFolder, $"{GetDefaultFilename(battleTargetData)}.{Extension}"), Extension,
            path => ExportBattleReportToCSVFile(battleTargetData, callbacks, path));
    }

    public void ExportBattleReportToCSVFile(BattleTargetData? battleTargetData, CallbackContainer<long>? callbacks, string savePath) =>
        WriteReport(battleTargetData, savePath, id =>
        {
            ShowExportedMessageBox(savePath);
            callbacks?.OnSuccess?.Invoke(id);
        }, error =>
        {
            ShowFailedToExportMessageBox();
            if (battleTargetData != null)
                callbacks?.OnError?.Invoke(error);
        });

    /// <summary>Asks for a folder, and puts an archive of the reports there.</summary>
    public void BatchExportBattleReportsToCSV(List<IBattleResultHeader>? headers)
    {
        if (headers == null || _batchExportQueue is not { InProgress: false } queue)
        {
            Debug.LogError(headers == null ? "Failed to export battle reports as headers are NULL" : "Failed to export battle reports as an Export is currently in progress");
            ShowFailedToExportMessageBox();
            return;
        }

        AskForPath(AppInfo.DataFolder, null, folder => _batchExport = queue.Process(headers, folder).RunApart());
    }

    /// <summary>Where the player finds the file.</summary>
    internal void ShowExportedMessageBox(string file) =>
        MessageBox.Show(MessageBoxContext.Message(_localeSettings.ExportedTitle, new LocaleTextContext(_localeSettings.ExportedDescription) { TextParameters = [file] }));

    public void ShowFailedToExportMessageBox() =>
        MessageBox.Show(MessageBoxContext.Message(_localeSettings.FailedToExportTitleContext, _localeSettings.FailedToExportDescriptionContext));

    /// <summary>Says nothing to the player.</summary>
    internal void WriteReport(BattleTargetData? battleTargetData, string savePath, OnSuccess<long>? onSuccess, OnError onError)
    {
        if (battleTargetData == null || _exportUtility == null)
        {
            Debug.LogErrorFormat("Failed to export battle report {0} as BattleTargetData is NULL", battleTargetData?.ID ?? -1);
            onError(new GSError { Type = GSError.ErrorType.CLIENT });
            return;
        }

        var id = battleTargetData.ID;
        var bytes = WithoutMark.GetBytes(_exportUtility.ExportToCSV(battleTargetData));
        _exportUtility.Reset();
        Hub.App.SaveSystem.FileSystem.Save(savePath, bytes, new CallbackContainer<int>(result => onSuccess?.Invoke(result), error =>
        {
            Debug.LogErrorFormat("Failed to export battle report {0}, error:{1}", id, error?.Message ?? "");
            onError(error);
        }));
    }

    /// <summary>Asks where to write the file. Nothing follows when the player closes the question.</summary>
    void AskForPath(string suggestion, string? extension, Action<string> onChosen)
    {
        var title = LocaleUtilities.Localize(_localeSettings.FileExplorerTitle, false, false);
        FileDialogs.Host(new FileQuestion(title, suggestion, extension), path =>
        {
            if (path == null)
                _pathPopup.LoadAndShowWithContext(new InputFieldPopupViewControllerContext
                {
                    TitleLocaleContext = _localeSettings.FileExplorerTitle, InputText = suggestion, CharacterLimit = LongestPath, CharacterMinimum = 1, OnConfirmed = onChosen
                });
            else if (path != "")
                onChosen(path);
        });
    }
}
