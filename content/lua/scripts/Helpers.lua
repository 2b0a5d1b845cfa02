-- Helper functions for scripts and the client.
local cjson = require "cjson.safe"

jsonEncode = cjson.encode
jsonDecode = cjson.decode

-- The position of a value in a list; nil if it isn't there.
function indexOf(list, value)
    for i, item in ipairs(list) do
        if item == value then
            return i
        end
    end
end

-- A deep copy.
function deepcopy(value, copies)
    if type(value) ~= "table" then
        return value
    end
    copies = copies or {}
    if not copies[value] then
        local copy = {}
        copies[value] = copy
        for key, element in pairs(value) do
            copy[deepcopy(key, copies)] = deepcopy(element, copies)
        end
        setmetatable(copy, getmetatable(value))
    end
    return copies[value]
end

-- Formats a value as readable text; a table that contains itself shows as "...".
function valueToString(value, open)
    if type(value) == "string" then
        return string.format("%q", value)
    elseif type(value) ~= "table" then
        return tostring(value)
    end
    open = open or {}
    if open[value] then
        return "..."
    end
    open[value] = true
    local parts = {}
    for key, element in pairs(value) do
        local name = type(key) == "number" and key <= #value and "" or tostring(key) .. " = "
        parts[#parts + 1] = name .. valueToString(element, open)
    end
    open[value] = nil
    return "{ " .. table.concat(parts, ", ") .. " }"
end
