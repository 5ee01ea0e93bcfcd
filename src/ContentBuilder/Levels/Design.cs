namespace ContentBuilder.Levels;

/// <summary>Lines that belong together: a level's own objects, or one layout that the game brings to the hero.</summary>
sealed record Layout(string Name, List<DesignLine> Lines);

/// <summary>A level as its designer wrote it.</summary>
sealed class Design
{
    Design(string file)
    {
        File = file;
    }

    /// <summary>Where it is written, for mistakes.</summary>
    public string File { get; }

    public World World { get; private set; } = World.All[0];

    public string Mode { get; private set; } = "";

    /// <summary>Objects of the level itself.</summary>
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
                // An idea tells people what the layout is about.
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
