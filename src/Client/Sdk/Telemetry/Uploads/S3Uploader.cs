using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;

namespace Vantro.Client.Core;

/// <summary>Takes texts of this device to the developers' store, all of one run into one folder. Does nothing where <see cref="SdkHosts"/> names no store.</summary>
public partial class S3Uploader
{
    const string DeviceDataDir = "client-uploads/device-data";

    static S3Uploader? _instance;

    public static S3Uploader Instance => _instance ??= new S3Uploader();

    public string S3FileLocation { get; } = string.Create(CultureInfo.InvariantCulture,
        $"{DeviceDataDir}/{Versioning.GetGameVersion()}/{AppInfo.Platform}_{GameSettingsManager.QualitySetting.Get()}/{DeviceInfo.Model}/{Clock.Source.GetLocalNow():yyyy_M_d__HH_mm}");

    /// <inheritdoc cref="PushString(string, string, string, Action{string})"/>
    public void PushString(string dataToPush, string fileName, Action<string?>? ended = null) => PushString(dataToPush, S3FileLocation, fileName, ended);

    /// <param name="ended">Hears what was wrong, or null when the store has it.</param>
    public void PushString(string dataToPush, string locationInBucket, string writableName, Action<string?>? ended = null)
    {
        if (SdkHosts.Diagnostics != "")
            PushToS3(Unusual().Replace($"{locationInBucket}/{writableName}", "_"), Encoding.UTF8.GetBytes(dataToPush), ended).RunApart();
        else
            ended?.Invoke("These servers take no logs.");
    }

    /// <param name="filePaths">Those that are gone by now are left out.</param>
    /// <param name="ended">Hears of each what was wrong, or null when the store has it.</param>
    /// <returns>How many go.</returns>
    public int PushFiles(IEnumerable<string> filePaths, Action<string?>? ended = null)
    {
        var files = filePaths.Where(File.Exists).ToList();
        foreach (var file in files)
            PushString(File.ReadAllText(file), Path.GetFileName(file), ended);
        return files.Count;
    }

    /// <summary>Names of devices have all kinds of characters, and addresses few.</summary>
    [GeneratedRegex("[^A-Za-z0-9._/-]")]
    private static partial Regex Unusual();

    static IEnumerator PushToS3(string location, byte[] data, Action<string?>? ended)
    {
        var builder = new S3RequestBuilder();
        var date = S3RequestBuilder.DateFormatted;
        using var request = new HalvaneWebRequest(builder.CalculateFullUrl(location), S3RequestBuilder.HTTPMethod) { uploadData = data };
        request.SetRequestHeader("Content-Type", S3RequestBuilder.ContentType);
        request.SetRequestHeader("Date", date);
        request.SetRequestHeader("Authorization", builder.CalculateAuthorizationHeader(location, date));
        yield return request.SendWebRequest();
        if (request.error != null)
            Debug.LogErrorFormat("S3Uploader: {0} was not taken ({1})", location, request.error);
        ended?.Invoke(request.error);
    }
}
