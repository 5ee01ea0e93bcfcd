namespace Brimquaver.Cloud;

/// <summary>Stores the most recent bug reports in a file of bounded size.</summary>
sealed class BugLog(DataFolder folder)
{
    const int _kMaxReports = 20;
    const int _kMaxLength = 10_000;

    readonly FileSaver _file = new("cloud/bugs.json", folder);

    /// <summary>Appends a report. Only the version and the bug are stored, not the account's id or secret.</summary>
    public void Add(JsonValue request)
    {
        List<JsonValue> reports = [];
        if (!_file.TryLoad(isFileEncrypted: false, json => reports = json.Items ?? [], out Exception? failure))
        {
            GameLoop.Current.Report(this, failure);
        }
        string bug = $"{request["app_version"]} {request["bug"]}";
        reports.Add(bug.Left(_kMaxLength));
        _file.SaveOrReport(JsonValue.NewArray(reports.TakeLast(_kMaxReports)), this, encrypt: false);
    }
}
