namespace ContentBuilder.Levels;

/// <summary>A group of design lines: the level's own objects, or one of its survival layouts.</summary>
sealed record Layout(string Name, List<DesignLine> Lines);

/// <summary>A parsed level design file.</summary>
sealed class Design
{
    Design(string file)
    {
        File = file;
    }

    /// <summary>The file's path, for error messages.</summary>
    public string File { get; }

    public World World { get; private set; } = World.All[0];

    public string Mode { get; private set; } = "";

    /// <summary>The objects that are not part of a layout.</summary>
    public Layout Own { get; } = new("", []);

    public List<Layout> Layouts { get; } = [];

    public static Design Read(string text, string file)
    {
        Design design = new(file);
        Layout layout = design.Own;
        string[] lines = text.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i].Split('#')[0].Trim();
            string[] fields = line.Split(' ', 2);
            switch (fields[0])
            {
                // "idea" lines describe a layout for the reader.
                case "" or "idea":
                    break;
                case "world":
                    design.World = World.Find(fields[^1]);
                    break;
                case "mode":
                    design.Mode = fields[^1];
                    break;
                case "layout":
                    layout = new Layout(fields[^1], []);
                    design.Layouts.Add(layout);
                    break;
                default:
                    layout.Lines.Add(new DesignLine(line, i + 1));
                    break;
            }
        }
        return design;
    }
}
