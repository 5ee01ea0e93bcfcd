namespace Brimquaver.Cloud;

/// <summary>The latest reports of failures, for whoever wants to look into them. It can't grow.</summary>
sealed class BugLog(DataFolder folder)
{
    const int MaxReports = 20;
    const int MaxLength = 10_000;

    readonly FileSaver _file = new("cloud/bugs.json", folder);

    /// <summary>Takes over what is about the bug. The rest of the request is the player's identity.</summary>
    public void Add(JsonValue request)
    {
        List<JsonValue> reports = [];
        if (!_file.TryLoad(isFileEncrypted: false, json => reports = json.Items ?? [], out Exception? failure))
        {
            GameLoop.Current.Report(this, failure);
        }
        string bug = $"{request["app_version"]} {request["bug"]}";
        reports.Add(bug.Left(MaxLength));
        _file.SaveOrReport(JsonValue.NewArray(reports.TakeLast(MaxReports)), this, encrypt: false);
    }
}
